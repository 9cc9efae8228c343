import { useRef } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { closeOwnScreen } from '../../shell/navigation/ownScreen';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { AppKeyboardAvoidingView } from '../../ui/AppKeyboardAvoidingView';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { WebPage } from '../../ui/WebPage';

/** Part of the message that a survey's page sends once the survey is submitted. */
const SENT = '"form-submit"';

/** A survey on a page of its own; it closes once it has been sent. */
export function SurveyView({ navigation, route }: ScreenProps<'SURVEY_VIEW'>) {
  const { uri, onComplete, showCertificate, moduleData } = route.params ?? {};
  const isSent = useRef(false);
  const { emptyView, fetchingView } = CurrentLanguage.Language.module;
  const failure = fillTerms(emptyView.surveyNotLoaded);
  if (!uri) return <AppEmptyDataView text={failure} />;

  const handleMessage = (text: string) => {
    if (isSent.current || !text.includes(SENT)) return;
    isSent.current = true;
    const isInFront = navigation.isFocused();
    closeOwnScreen(navigation);
    const moduleId = moduleData?.moduleId;
    if (onComplete) onComplete();
    else if (showCertificate && moduleId && isInFront) {
      navigateToScreen(navigation, RouteNames.MODULE_CERTIFICATE_VIEW, { moduleData: { moduleId } });
    }
  };

  return (
    <AppKeyboardAvoidingView style={styles.screen}>
      <WebPage
        url={AppHelper.getSurveyUrl(uri)}
        injectedJavaScript={AppHelper.getInjectedJavascript()}
        onMessage={handleMessage}
        bounces={false}
        loadingText={fillTerms(fetchingView.loadingSurvey)}
        errorText={failure}
        testID="survey"
      />
    </AppKeyboardAvoidingView>
  );
}

const styles = AppStyleSheet.create({
  screen: { flex: 1, paddingBottom: 15, backgroundColor: CurrentTheme.Theme.WHITE },
});

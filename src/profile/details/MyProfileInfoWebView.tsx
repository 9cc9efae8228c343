import { useEffect, useState } from 'react';
import { SafeAreaView } from 'react-native-safe-area-context';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { parseJson } from '../../core/lib/parseJson';
import { showFailure } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
// biome-ignore lint/style/noRestrictedImports: this isn't an external page: the app writes it
import { WebView } from '../../platform/webView';
import type { ScreenProps } from '../../shell/registry';
import { useEdgesBelowHeader } from '../../ui/bottomPadding';
import { LoadingMask } from '../../ui/LoadingMask';
import { StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { generatePdf } from './personalDataPage';
import { savePersonalData } from './savePersonalData';

/** Shows the personal data that the platform has about the learner, and saves it as a PDF. */
export function MyProfileInfoWebView({ navigation, route }: ScreenProps<'MY_PROFILE_INFO_WEB_VIEW'>) {
  const { profileData = {}, onCloseFunction } = route.params ?? {};
  const [html] = useState(() => generatePdf(profileData));
  useEffect(() => navigation.setParams({ onGoBack: () => navigation.goBack() }), [navigation]);
  const fail = () => showFailure(CurrentLanguage.Language.common.downloadError);
  return (
    <SafeAreaView edges={useEdgesBelowHeader()} style={styles.page}>
      <StatusBarConfiguration />
      <WebView
        source={{ html }}
        style={styles.view}
        bounces={false}
        onMessage={({ data }) => {
          const message = parseJson<{ type?: string; value?: string }>(data);
          if (message?.type === 'DOWNLOAD_PDF' && message.value) void savePersonalData(message.value);
          if (message?.type === 'FAILED') fail();
        }}
        onError={() => {
          fail();
          onCloseFunction?.();
        }}
        renderLoading={() => <LoadingMask text={CurrentLanguage.Language.common.fetchingView.loadingText} />}
        testID="personal-data"
      />
    </SafeAreaView>
  );
}

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: CurrentTheme.Theme.WHITE },
  view: { flex: 1, margin: 10 },
});

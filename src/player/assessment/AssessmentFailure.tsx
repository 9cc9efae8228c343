import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { useInsets } from '../../media/useInsets';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { BackButton } from './instructions/BackButton';
import { useAssessmentStore } from './state/AdaptiveAssessmentProvider';

/** Another try, and a way out. */
export function AssessmentFailure({ retry }: { retry: () => void }) {
  const { leave } = useAssessmentStore();
  return (
    <View style={[styles.screen, { paddingTop: useInsets().top + 10 }]}>
      <BackButton onPress={leave} buttonStyles={styles.back} />
      <AppEmptyDataView
        showRetryButton
        text={CurrentLanguage.Language.common.alert.somethingWentWrong}
        onPressRetryButton={retry}
        testID="assessment-failure"
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: CurrentTheme.Theme.WHITE },
  back: { marginStart: 16 },
});

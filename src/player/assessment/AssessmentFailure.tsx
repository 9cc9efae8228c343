import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { useInsets } from '../../ui/useInsets';
import { BackButton } from './instructions/BackButton';
import { useAssessmentStore } from './state/AdaptiveAssessmentProvider';

interface AssessmentFailureProps {
  /** Without `retry`, the button leaves the assessment. */
  retry?: () => void;
  leave?: () => void;
  text?: string;
  buttonTitle?: string;
}

/** Shows a failure, with a button to try again and one to go back. */
export function AssessmentFailure({ retry, text, buttonTitle, ...props }: AssessmentFailureProps) {
  const assessment = useAssessmentStore();
  const leave = props.leave ?? assessment.leave;
  return (
    <View style={[styles.screen, { paddingTop: useInsets().top + 10 }]}>
      <BackButton onPress={leave} buttonStyles={styles.back} />
      <AppEmptyDataView
        showRetryButton
        text={text ?? CurrentLanguage.Language.common.alert.somethingWentWrong}
        buttonTitle={buttonTitle}
        onPressRetryButton={retry ?? leave}
        testID="assessment-failure"
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: CurrentTheme.Theme.WHITE },
  back: { marginStart: 16 },
});

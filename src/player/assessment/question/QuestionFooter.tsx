import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AnimatedButton, AnimatedButtonType } from '../../quiz2/controls/AnimatedButton';
import type { useAssessment } from '../flow/useAssessment';
import { useAssessmentStore } from '../state/AdaptiveAssessmentProvider';

export function QuestionFooter({ flow }: { flow: ReturnType<typeof useAssessment> }) {
  const { isSubmitting, isSubmitted } = useAssessmentStore().state;
  const { next, submit } = CurrentLanguage.Language.common;
  return (
    <View style={styles.row}>
      <AnimatedButton
        type={AnimatedButtonType.Primary}
        title={isSubmitted ? next : submit}
        onPress={isSubmitted ? flow.onNext : () => void flow.submitQuestion()}
        isLoading={isSubmitting}
        spinnerColor={CurrentTheme.Theme.WHITE}
        disabled={flow.disableSubmit}
        testID="assessment-submit"
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'flex-end', padding: 16 },
});

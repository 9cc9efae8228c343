import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { LoadingMask } from '../../ui/LoadingMask';
import { ActivityHeader } from '../frame/ActivityHeader';

interface QuizTimeUpViewProps {
  isSubmitting: boolean;
  onRetry: () => void;
  activityName: string;
  onBack: () => void;
}

/** The time is up: the answers are on their way, or wait for another try. */
export function QuizTimeUpView({ isSubmitting, onRetry, activityName, onBack }: QuizTimeUpViewProps) {
  const { activity, common } = CurrentLanguage.Language;
  const { timeUp, timeUpSubmit } = activity.quiz;
  return (
    <View style={styles.view} accessibilityLiveRegion="polite" testID="quiz-time-up">
      <AppText type={TextType.LBOLD} accessibilityRole="header" style={styles.title}>
        {timeUp}
      </AppText>
      {isSubmitting ? (
        <LoadingMask text={timeUpSubmit} style={styles.wait} />
      ) : (
        <>
          <ActivityHeader activityName={activityName} show onBack={onBack} />
          <AppText style={styles.text}>{activity.assignment.submissionFailed}</AppText>
          <AppButton
            buttonNeutral
            title={common.retryText}
            textType={TextType.SEMIBOLD}
            onPress={onRetry}
            testID="quiz-submit-again"
          />
        </>
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  view: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 20, padding: 24 },
  title: { color: Theme.NEUTRALCOLOR },
  wait: { flex: 0 },
  text: { textAlign: 'center', color: Theme.TEXTCOLOR },
});

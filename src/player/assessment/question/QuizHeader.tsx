import { View } from 'react-native';
import { type Moment, passedSince } from '../../../core/dates/measuredTime';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../../ui/AppText';
import { AlertModal, AlertModalType } from '../../quiz2/controls/AlertModal';
import { TimerWithLabel } from '../../quiz2/controls/TimerWithLabel';
import type { useAssessment } from '../flow/useAssessment';
import { BackButton } from '../instructions/BackButton';
import { useAssessmentStore } from '../state/AdaptiveAssessmentProvider';
import { ShakeAnimationWrapper } from './ShakeAnimationWrapper';

/**
 * The countdown is hidden while an answer is being sent. If that fails, it shows again with the time left.
 */
const secondsLeft = (duration: number, startTime: Moment | null) =>
  startTime === null ? duration : Math.max(0, duration - Math.floor(passedSince(startTime) / 1000));

/** The way out, the lifelines and the countdown. */
export function QuizHeader({ flow }: { flow: ReturnType<typeof useAssessment> }) {
  const { lifeLinesAvailable, isSubmitted, isSubmitting, timerDuration, startTime } =
    useAssessmentStore().state;
  const { common, mySkills } = CurrentLanguage.Language;
  const { goBackTitle, goBackMessage, goBackNow, triesLeft } = mySkills.adaptiveAssessment;
  return (
    <View style={styles.row}>
      <BackButton onPress={flow.openConfirmationModal} />
      <ShakeAnimationWrapper>
        <AppText
          type={TextType.SEMIBOLD}
          accessibilityLabel={`${lifeLinesAvailable} ${triesLeft}`}
          style={styles.lifelines}
          testID="assessment-lifelines"
        >
          {`🚀 x${lifeLinesAvailable}`}
        </AppText>
      </ShakeAnimationWrapper>
      {!isSubmitted && !isSubmitting && (
        <TimerWithLabel
          remainingTimeInSeconds={secondsLeft(timerDuration, startTime)}
          totalLimitInSeconds={timerDuration}
          canShowLabel
          canDismiss
        />
      )}
      <AlertModal
        forwardedRef={flow.backConfirmationModalRef}
        alertType={AlertModalType.Waring}
        title={goBackTitle}
        message={goBackMessage}
        primaryButtonText={goBackNow}
        onPrimaryButtonClick={flow.onGoBack}
        secondaryButtonText={common.cancelText}
        onSecondaryButtonClick={flow.closeConfirmationModal}
        footerStyles={styles.centered}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 62,
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderBottomWidth: 1,
    borderBottomColor: CurrentTheme.Theme.WHITE,
  },
  lifelines: { color: '#4E5C77' },
  centered: { justifyContent: 'center' },
});

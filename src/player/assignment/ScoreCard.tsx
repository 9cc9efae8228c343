import { useRef, useState } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { showFailure } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { AppConfirmationModal } from '../../ui/dialogs/AppConfirmationModal';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { LoadingMask } from '../../ui/LoadingMask';
import { ScrollView } from '../../ui/lists/ScrollView';
import { ProgressCircle } from '../../ui/ProgressCircle';
import { AppSVG } from '../../ui/pictures/AppSVG';
import { pointsText } from '../frame/points';
import type { LearnerAssignmentActivity } from './LearnerAssignmentActivity';
import { resetAssignment } from './requests';

interface ScoreCardProps {
  assignment: LearnerAssignmentActivity;
  activityId: number;
  /** The height that the player's footer and the device's bar cover. */
  roomBelow: number;
  /** Called when another attempt has begun. */
  onReattempt: () => Promise<unknown>;
}

/** The result of an evaluated assignment, with a button for another attempt. */
export function ScoreCard({ assignment, activityId, roomBelow, onReattempt }: ScoreCardProps) {
  const { passPercentage, reattemptsAllowed, remainingAttempts, assignmentQuestions } = assignment;
  const [isResetting, setIsResetting] = useState(false);
  const confirmation = useRef<ModalBoxHandle>(null);
  const { activity, common, peopleAnalytics } = CurrentLanguage.Language;
  const { PROGRESS_GREEN, ALERT, PRIMARYCOLOR, PALEGREY } = CurrentTheme.Theme;

  const { avgScore, totalScore } = assignment.calculateAvgActivityScore();
  const hasPassed = passPercentage <= (avgScore / totalScore) * 100;
  const isJudged = passPercentage > 0;
  const canTryAgain = !hasPassed && reattemptsAllowed && remainingAttempts > 0;

  const reattempt = async () => {
    confirmation.current?.close();
    setIsResetting(true);
    try {
      await resetAssignment(assignment, activityId);
      await onReattempt();
    } catch {
      showFailure(activity.quiz.failedFetchingReAttemptData);
    }
    setIsResetting(false);
  };

  if (isResetting) return <LoadingMask />;
  return (
    <ScrollView contentContainerStyle={[styles.card, { paddingBottom: 24 + roomBelow }]}>
      <AppText type={TextType.LSEMIBOLD} accessibilityRole="header" style={styles.text}>
        {isJudged ? `${activity.yourResult} : ` : activity.yourScorecard}
        {isJudged && (
          <AppText type={TextType.LSEMIBOLD} style={{ color: hasPassed ? PROGRESS_GREEN : ALERT }}>
            {hasPassed ? peopleAnalytics.pass : peopleAnalytics.fail}
          </AppText>
        )}
      </AppText>
      <AppText style={styles.text}>{fillTerms(activity.yourScoreIn, { unit: '%' })}</AppText>
      <ProgressCircle
        size={110}
        thickness={8}
        progress={avgScore / totalScore || 0}
        color={PRIMARYCOLOR}
        unfilledColor={PALEGREY}
        showsText
      />
      <AppSVG
        source={isJudged && !hasPassed ? SvgAssets.scoreCardFail : SvgAssets.scoreCardPass}
        width={200}
        height={160}
      />
      <AppText type={TextType.SEMIBOLD} style={styles.text}>
        {`${activity.assignment.overAllActivityScore}: \u2066${pointsText(avgScore)} / ${pointsText(totalScore)}\u2069`}
      </AppText>
      <AppText style={styles.text}>
        {`${activity.quiz.totalNoOfQuestions}: ${assignmentQuestions.length}`}
      </AppText>
      {canTryAgain && (
        <AppButton
          buttonNeutral
          title={`${activity.quiz.reAttempt} (${remainingAttempts} ${activity.quiz.attemptsLeft})`}
          onPress={() => confirmation.current?.open()}
          testID="assignment-reattempt"
        />
      )}
      <AppConfirmationModal
        forwardedRef={confirmation}
        title={common.confirmQuestion}
        description={`${activity.assignment.reattemptConfirmationDesc} \n ${common.wantToProceed}`}
        negativeButtonTitle={common.noText}
        positiveButtonTitle={common.yesText}
        negativeOnPress={() => confirmation.current?.close()}
        positiveOnPress={() => void reattempt()}
      />
    </ScrollView>
  );
}

const styles = AppStyleSheet.create({
  card: { flexGrow: 1, alignItems: 'center', gap: 16, padding: 24 },
  text: { textAlign: 'center', color: CurrentTheme.Theme.TEXTCOLOR },
});

import { useRef, useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../../core/AppHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { AppButton } from '../../../ui/AppButton';
import { AppText, TextType } from '../../../ui/AppText';
import { AppAlert } from '../../../ui/dialogs/AppAlert';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { BottomSheet } from '../../../ui/dialogs/BottomSheet';
import { AppImage } from '../../../ui/pictures/AppImage';
import { useInsets } from '../../../ui/useInsets';
import type { ActivityPlayerProps } from '../../ActivityPlayerProps';
import { FOOTER_ROOM } from '../../activityLayout';
import { ActivityFooter } from '../../frame/ActivityFooter';
import { ActivityHeader } from '../../frame/ActivityHeader';
import type { QuizAttempt } from '../QuizAttempt';
import { QuizParticipantAnswerSummary } from '../QuizParticipantAnswerSummary';
import { QuizParticipantScoreReport } from './QuizParticipantScoreReport';
import { canReview, isReattemptOffered, reattemptTitle } from './resultRules';

interface QuizParticipantSubmittedViewProps
  extends Pick<
    ActivityPlayerProps,
    | 'route'
    | 'canAccessNextActivityWithRespectToRigidFlow'
    | 'isNextActivityMandatory'
    | 'canShowFooterNavigation'
    | 'currentActivityIndex'
    | 'totalNoOfActivities'
  > {
  attempt: QuizAttempt;
  quizId: number;
  /** The server lets the learner see the answers. */
  isRevealed: boolean;
  /** The activity keeps its scores from the learner. */
  canHideResults: boolean;
  /** Resolves once the new attempt is ready, or has failed to start. */
  onQuizReattempt: () => Promise<void>;
  onGoBackToActivityList: () => void;
  onGoToNextActivity: () => void;
}

function askForReattempt(onProceed: () => void) {
  const { activity, common } = CurrentLanguage.Language;
  if (!AppHelper.getOnlineStatus() && AppHelper.getAppUser().allowOffline()) {
    AppAlert.show({
      title: common.infoText,
      message: activity.quiz.reAttemptsAreNotAvailableOffline,
      neutralText: common.okayText,
    });
    return;
  }
  AppAlert.show({
    title: common.confirm,
    message: fillTerms(activity.quiz.reAttemptProceed),
    positiveText: common.proceedText,
    onPositive: onProceed,
    negativeText: common.cancelText,
  });
}

/** The result of a quiz, and what can follow it. */
export function QuizParticipantSubmittedView(props: QuizParticipantSubmittedViewProps) {
  const { attempt, isRevealed } = props;
  const { quizSettings, quizQuestionAnswers, attemptCount } = attempt;
  const [canHideResults] = useState(props.canHideResults);
  const [isResetting, setIsResetting] = useState(false);
  const beatScore = useRef<ModalBoxHandle>(null);
  const { bottom } = useInsets();
  const { quiz } = CurrentLanguage.Language.activity;

  const summary = new QuizParticipantAnswerSummary(quizQuestionAnswers, quizSettings);
  const hasUserPassed = attempt.hasUserPassed();
  const result = {
    quizSettings,
    attemptCount,
    hasUserPassed,
    hasFullMarks: summary.getParticipantScore() === summary.getTotalScore(),
  };
  const canBeatScore = hasUserPassed && quizSettings.isReattemptToBeatScore;
  const reattempt = async () => {
    setIsResetting(true);
    await props.onQuizReattempt();
    setIsResetting(false);
  };
  const isFailed = quizSettings.isPassNeeded && !hasUserPassed && !attempt.isCompletionKnown;
  // A failed exam that has to be passed keeps the next activity locked, unless it is optional.
  const isOptional = props.route.params?.activity?.isMandatory === false;
  const leadsOn = isFailed ? isOptional : attempt.isCompleted;
  const isOrdered = props.canAccessNextActivityWithRespectToRigidFlow;
  const isFooterShown = isOrdered ? leadsOn : props.canShowFooterNavigation;

  return (
    <View style={styles.screen}>
      <ActivityHeader
        activityName={quiz.resultHeading}
        show
        onBack={props.onGoBackToActivityList}
        containerStyle={styles.header}
      />
      <QuizParticipantScoreReport
        questions={quizQuestionAnswers}
        quizSettings={quizSettings}
        quizId={props.quizId}
        hasUserPassed={hasUserPassed}
        canHideResults={canHideResults}
        roomBelow={bottom + (isFooterShown ? FOOTER_ROOM : 0)}
      >
        {canReview(result, isRevealed) && (
          <AppButton
            buttonNeutral
            title={quiz.reviewOneByOne}
            textType={TextType.BOLD}
            onPress={() => attempt.review()}
            touchableStyle={styles.review}
            containerStyle={styles.plain}
            textStyle={styles.plainText}
            testID="quiz-review"
          />
        )}
        {isReattemptOffered(result) && (
          <View style={styles.again}>
            <AppButton
              buttonNeutral
              title={reattemptTitle(result)}
              textType={TextType.SEMIBOLD}
              disabled={isResetting}
              showSpinner={isResetting}
              onPress={() => askForReattempt(() => void reattempt())}
              touchableStyle={styles.againButton}
              testID="quiz-again"
            />
            {canBeatScore && (
              <AppImage
                fontIcon
                source={ImageAssets.information}
                size={15}
                tintColor={CurrentTheme.Theme.ALERT}
                accessibilityLabel={CurrentLanguage.Language.header.information}
                onPress={() => beatScore.current?.open()}
                touchBounds={{ top: 10, bottom: 10, left: 10, right: 10 }}
                testID="quiz-beat-score"
              />
            )}
          </View>
        )}
      </QuizParticipantScoreReport>
      <ActivityFooter
        show={isFooterShown}
        onNext={props.onGoToNextActivity}
        currentActivityIndex={props.currentActivityIndex}
        totalNoOfActivities={props.totalNoOfActivities}
        isGoBackToListing={isOrdered ? !leadsOn : props.isNextActivityMandatory}
      />
      <BottomSheet ref={beatScore} style={[styles.sheet, { paddingBottom: bottom + 20 }]}>
        <AppText style={styles.sheetText}>{quiz.beatScoreMessage}</AppText>
      </BottomSheet>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  header: { position: 'relative' },
  review: { width: 200, alignSelf: 'center' },
  plain: {
    borderWidth: 1,
    borderColor: Theme.PRIMARYCOLOR,
    backgroundColor: Theme.WHITE,
    elevation: 0,
    shadowOpacity: 0,
  },
  plainText: { color: Theme.PRIMARYCOLOR },
  again: { flexDirection: 'row', alignItems: 'center', alignSelf: 'stretch', gap: 12 },
  againButton: { flex: 1 },
  sheet: { minHeight: 100, padding: 20, backgroundColor: Theme.WHITE },
  sheetText: { textAlign: 'center', color: Theme.TEXTCOLOR },
});

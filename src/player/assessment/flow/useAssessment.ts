import { useEffect, useEffectEvent, useRef, useState } from 'react';
import correctAnswer from '../../../../assets/sounds/correct_answer.mp3';
import tapWrong from '../../../../assets/sounds/tap_wrong.mp3';
import { passedSince, thisMoment } from '../../../core/dates/measuredTime';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { parseJson } from '../../../core/lib/parseJson';
import type { AjaxFailure } from '../../../core/requests/AjaxCaller';
import { isEmptyReply } from '../../../core/requests/expectReply';
import { hasReply, isRefusal, mayHaveArrived } from '../../../core/requests/failures';
import { session } from '../../../core/session/session';
import { showFailure } from '../../../core/showFailure';
import { logFailure } from '../../../models/logFailure';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { useBackPress } from '../../../ui/useBackPress';
import { useIsMounted } from '../../../ui/useIsMounted';
import { HapticFeedbackType, triggerHapticFeedback } from '../../quiz2/controls/hapticFeedback';
import { playSound } from '../../quiz2/playSound';
import type { AssessmentOutcome, CompleteSkillAssessment } from '../records';
import { EndSessionTypes, endSession, startAssessmentSession, submitAnswer } from '../requests';
import { useAssessmentStore } from '../state/AdaptiveAssessmentProvider';
import { assessmentActions as set, ViewTypes } from '../state/assessmentState';
import { applyVerdict } from './applyVerdict';
import { outcomeOf, reachedLevel } from './outcome';

interface AssessmentInputs {
  /** Brings the rocket into sight. */
  moveToPrev: () => void;
  setView: (view: ViewTypes) => void;
  completeSkillAssessment: CompleteSkillAssessment;
}

const QUESTION_SECONDS = 60;

/** Shows the engine's own message, which is written for learners. */
function showAssessmentFailure(failure: unknown) {
  logFailure('Skill assessment', failure);
  const message = parseJson((failure as Partial<AjaxFailure> | undefined)?.responseText)?.message;
  showFailure(message ? String(message) : CurrentLanguage.Language.common.alert.somethingWentWrong);
}

/** One assessment from its first question to the report of its outcome. */
export function useAssessment({ moveToPrev, setView, completeSkillAssessment }: AssessmentInputs) {
  const { state, dispatch, store, leave } = useAssessmentStore();
  const [isLoading, setLoading] = useState(true);
  const [isAnswerLost, setAnswerLost] = useState(false);
  const [failedEnd, setFailedEnd] = useState<{ reachedTop: boolean; isRetrying: boolean } | null>(null);
  const backConfirmationModalRef = useRef<ModalBoxHandle>(null);
  const isMounted = useIsMounted();
  const isStarted = useRef(false);
  const isEnding = useRef(false);
  const isEndInDoubt = useRef(false);
  const outcome = useRef<AssessmentOutcome>(null);

  const start = useEffectEvent(async () => {
    if (isStarted.current) return;
    isStarted.current = true;
    try {
      const session = await startAssessmentSession(store.getState().skillData);
      if (!isMounted.current) {
        await endSession(session.id, EndSessionTypes.ENDED_BY_ASSESSEE).catch(() => null);
        return;
      }
      const { firstQuestion } = session;
      if (!firstQuestion) throw new Error('The assessment has no question');
      dispatch(set.setSessionDetails(session));
      dispatch(set.setCurrentQuestion(firstQuestion));
      dispatch(set.setCurrentProficiency(firstQuestion.proficiency - 1));
      setLoading(false);
      dispatch(set.setStartTime(thisMoment()));
    } catch (failure) {
      if (!isMounted.current) return;
      leave();
      showAssessmentFailure(failure);
    }
  });
  useEffect(() => {
    void start();
  }, []);

  const openConfirmationModal = () => backConfirmationModalRef.current?.open();
  const closeConfirmationModal = () => backConfirmationModalRef.current?.close();
  // This is off while the assessment loads and after a failed end: a back press then closes the screen at
  // once.
  useBackPress(() => {
    if (isAnswerLost) onGoBack();
    else openConfirmationModal();
    return true;
  }, !isLoading && !failedEnd);

  const submitQuestion = async () => {
    const asked = store.getState();
    const { sessionDetails, startTime, currentQuestion, isSubmitting, isSubmitted } = asked;
    const chosenAnswerNumbers = currentQuestion.chosenAnswerIdsByLearner;
    if (isSubmitting || isSubmitted || !chosenAnswerNumbers) return;
    if (!session.getOnlineStatus()) {
      showFailure(CurrentLanguage.Language.common.alert.offlineAlert);
      return;
    }
    dispatch(set.setIsSubmitting(true));
    const timeTakenSeconds = startTime === null ? 0 : Math.floor(passedSince(startTime) / 1000);
    try {
      const reply = await submitAnswer(sessionDetails.id!, { timeTakenSeconds, chosenAnswerNumbers });
      if (!isMounted.current) return;
      const isRight = reply.wasPreviousAnswerCorrect === true;
      playSound(isRight ? correctAnswer : tapWrong);
      triggerHapticFeedback(
        isRight ? HapticFeedbackType.NOTIFICATION_SUCCESS : HapticFeedbackType.NOTIFICATION_ERROR,
      );
      applyVerdict(store, asked, reply, moveToPrev);
    } catch (failure) {
      if (!isMounted.current) return;
      // Don't offer to send the answer again: it carries no question id, so the engine could treat it as an
      // answer to the next question.
      if (mayHaveArrived(failure) || isEmptyReply(failure)) {
        logFailure('Skill assessment', failure);
        setAnswerLost(true);
        return;
      }
      dispatch(set.setIsSubmitting(false));
      showAssessmentFailure(failure);
    }
  };

  const onNext = () => {
    const { nextQuestion, lifeLinesAvailable, isSubmitted } = store.getState();
    if (!isSubmitted || nextQuestion.id === undefined || lifeLinesAvailable === 0) return;
    dispatch(set.setCurrentQuestion(nextQuestion));
    dispatch(set.setStartTime(thisMoment()));
    dispatch(set.setCanReduceLifelineCount(false));
    dispatch(set.setIsCorrect(false));
    dispatch(set.setIsSubmitting(false));
    dispatch(set.setIsSubmitted(false));
    dispatch(set.setTimerDuration(QUESTION_SECONDS));
  };

  const onEndAssessment = async (reachedTop: boolean) => {
    isEnding.current = true;
    try {
      if (!outcome.current) {
        const { sessionDetails } = store.getState();
        const reply = await endSession(sessionDetails.id!, EndSessionTypes.ENDED_BY_ENGINE).catch(
          (failure) => {
            // The session has already ended: only the reply to the first request was lost.
            if (isEndInDoubt.current && isRefusal(failure)) return null;
            isEndInDoubt.current ||= !hasReply(failure);
            throw failure;
          },
        );
        outcome.current = outcomeOf(reachedLevel(store.getState(), reachedTop), reply?.isErrorOccurred);
      }
      await completeSkillAssessment(outcome.current, () => setView(ViewTypes.ResultView));
    } catch (failure) {
      logFailure('Skill assessment', failure);
      closeConfirmationModal();
      setFailedEnd({ reachedTop, isRetrying: false });
    }
  };

  const onGoBack = () => {
    if (!isEnding.current) {
      endSession(store.getState().sessionDetails.id!, EndSessionTypes.ENDED_BY_ASSESSEE).catch(() => null);
    }
    closeConfirmationModal();
    leave();
  };

  const { currentQuestion, nextQuestion, lifeLinesAvailable, isSubmitting, isSubmitted } = state;
  const isOver = isSubmitted && (nextQuestion.id === undefined || lifeLinesAvailable === 0);
  return {
    isLoading,
    backConfirmationModalRef,
    openConfirmationModal,
    closeConfirmationModal,
    onGoBack,
    /**
     * An answer may have been lost, so it is unknown which question the engine expects. The learner can only
     * leave.
     */
    isAnswerLost,
    submitQuestion,
    /** After an answer, the button leads to the next question, and is off if there is none. */
    disableSubmit: isSubmitted ? isOver : isSubmitting || !currentQuestion.chosenAnswerIdsByLearner,
    onNext,
    /** There is no further question: the rocket shows the end. */
    isOver,
    onEndAssessment,
    /** Set when the end could not be reported. */
    failedEnd,
    retryEnd: () => {
      if (!failedEnd) return;
      setFailedEnd({ ...failedEnd, isRetrying: true });
      void onEndAssessment(failedEnd.reachedTop);
    },
  };
}

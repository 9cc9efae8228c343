import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { useSharedValue, withTiming } from 'react-native-reanimated';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import type { QuizQuestionAnswer } from '../../../models/quiz/QuizQuestionAnswer';
import { AppModalAlert } from '../../../ui/dialogs/AppModalAlert';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { afterInteractions } from '../../../ui/interactions';
import { LoadingMask } from '../../../ui/LoadingMask';
import { useLatest } from '../../../ui/useLatest';
import { ActivityPlayerHelpers } from '../../ActivityPlayerHelpers';
import { ANIMATION_DURATION, SCROLL_DIRECTION, TOP_MARGIN_SCROLL_BAR } from '../../activityLayout';
import { VerticalCarousel, type VerticalCarouselHandle } from '../../carousel/VerticalCarousel';
import { ActivityHeader, HEADER_HEIGHT } from '../../frame/ActivityHeader';
import { useHidingHeader } from '../../frame/useHidingHeader';
import { QuizProctoring } from '../proctoring/QuizProctoring';
import type { QuizAttempt } from '../QuizAttempt';
import { QuestionCard, type QuestionCardActions } from './QuestionCard';
import { QuizCountDownTimer } from './QuizCountDownTimer';
import { QuizDirectNavigationView } from './QuizDirectNavigationView';
import { QuizSubmitConfirmationView } from './QuizSubmitConfirmationView';
import { timeToAnswer } from './timeToAnswer';

interface QuizParticipantViewProps {
  attempt: QuizAttempt;
  quizId: number;
  activityName: string;
  /** The attempt was handed in, and the learner goes through it again. */
  isRevealing: boolean;
  /** Back to the result. */
  goBack: () => void;
  onGoBackToActivityList: () => void;
}

const NEAR_CARDS = 5;

/** Returns the same object at every render. Its functions call those of the newest `actions`. */
function useSteady(actions: QuestionCardActions): QuestionCardActions {
  const latest = useLatest(actions);
  const [steady] = useState<QuestionCardActions>(() => ({
    onSubmitQuiz: () => latest.current.onSubmitQuiz(),
    onNavigateToNextQuestion: () => latest.current.onNavigateToNextQuestion(),
    onPressQuestionList: () => latest.current.onPressQuestionList(),
    showAnswerAllQuestionsMessage: () => latest.current.showAnswerAllQuestionsMessage(),
  }));
  return steady;
}

/** The questions of a quiz, each on a card, to answer or to look at again. */
export function QuizParticipantView(props: QuizParticipantViewProps) {
  const { attempt, isRevealing } = props;
  const {
    quizSettings,
    quizQuestionAnswers: questions,
    currentQuestionNumber,
    isRevealedByQuestion,
  } = attempt;
  const [isForwardOnly] = useState(quizSettings.allowOnlyForwardNavigation);
  const [firstQuestion] = useState(attempt.currentQuestionNumber);
  const [duration] = useState(() => timeToAnswer(quizSettings, attempt.quizResponseToSave));
  const isAnswering = !isRevealing && !attempt.isHandedIn;
  const isTimeShown = attempt.isTimed && isAnswering;
  const [savingQuestionNo, setSavingQuestionNo] = useState(-1);
  const carousel = useRef<VerticalCarouselHandle>(null);
  const questionList = useRef<ModalBoxHandle>(null);
  const confirmation = useRef<ModalBoxHandle>(null);

  // The header hides to make room for the time left. Where no time is shown, the header stays.
  const [isHeaderShown, showHeader] = useHidingHeader(currentQuestionNumber, isForwardOnly || !isTimeShown);
  // Moves the time left up when the header hides.
  const scrollY = useSharedValue(0);
  useEffect(() => {
    const hidden = HEADER_HEIGHT + TOP_MARGIN_SCROLL_BAR;
    scrollY.set(withTiming(isHeaderShown ? 0 : hidden, { duration: ANIMATION_DURATION }));
  }, [isHeaderShown, scrollY]);

  const cancelJump = useRef<() => void>(undefined);
  useEffect(() => () => cancelJump.current?.(), []);
  const goToQuestion = (index: number) => {
    // Wait until the list of questions has closed: a browser then scrolls back to the old card to focus it.
    cancelJump.current = afterInteractions(() => carousel.current?.scrollBy(index, false));
  };

  const canRevealAnswer = (question: QuizQuestionAnswer) =>
    attempt.isHandedIn || (isRevealedByQuestion && question.isAnswerSaved());
  const canNavigate =
    !isForwardOnly && (!isRevealedByQuestion || canRevealAnswer(questions[currentQuestionNumber]));
  const nextOpen = questions.findIndex(
    (question, index) => index >= currentQuestionNumber && !canRevealAnswer(question),
  );

  const answerAllMessage = useRef<ModalBoxHandle>(null);
  const showAnswerAllQuestionsMessage = () => answerAllMessage.current?.open();
  const unansweredQuestions = ActivityPlayerHelpers.getUnansweredQuestions(questions);
  const isSubmissionAllowed =
    quizSettings.allowPartialSubmission || isForwardOnly || unansweredQuestions.length === 0;
  const submit = async () => {
    if (isRevealedByQuestion) {
      setSavingQuestionNo(currentQuestionNumber);
      await attempt.submitQuestion();
      setSavingQuestionNo(-1);
    } else if (isSubmissionAllowed) confirmation.current?.open();
    else showAnswerAllQuestionsMessage();
  };

  const actions = useSteady({
    onSubmitQuiz: () => void submit(),
    onNavigateToNextQuestion: () => carousel.current?.scrollBy(currentQuestionNumber + 1),
    onPressQuestionList: () => questionList.current?.open(),
    showAnswerAllQuestionsMessage,
  });
  const canViewReport = attempt.canViewReport();
  const { activity, common } = CurrentLanguage.Language;
  return (
    <View style={styles.view}>
      <ActivityHeader
        activityName={props.activityName}
        show={isHeaderShown}
        onBack={isRevealing ? props.goBack : props.onGoBackToActivityList}
      />
      {isTimeShown && (
        <QuizCountDownTimer
          ref={attempt.countDownTimerRef}
          allowedDuration={duration}
          quizCarouselScrollY={scrollY}
          onTimeUpNotification={() => void attempt.timeUpNotification()}
        />
      )}
      {attempt.isProctored && isAnswering && (
        <QuizProctoring
          cameraRef={attempt.learnerCameraRef}
          quizId={props.quizId}
          boxes={[questionList, confirmation, answerAllMessage]}
          onLeave={props.onGoBackToActivityList}
        />
      )}
      <View style={[styles.cards, isForwardOnly && isTimeShown && styles.belowTime]}>
        <VerticalCarousel
          ref={carousel}
          defaultIndex={firstQuestion}
          headerOffset={isTimeShown && !isForwardOnly ? undefined : 0}
          footerOffset={0}
          loadMinimalSize={NEAR_CARDS}
          loadMinimalLoader={<LoadingMask text={activity.quiz.loadingQuestion} />}
          scrollEnabled={canNavigate}
          lastInReach={isRevealedByQuestion && nextOpen >= 0 ? nextOpen : undefined}
          canShowThumb={canNavigate}
          onCardChanged={(index) => attempt.onIndexChanged(index)}
          onScroll={([, direction]) => showHeader(direction === SCROLL_DIRECTION.UP)}
        >
          {questions.map((question, index) => (
            <QuestionCard
              key={question.getQuestionId()}
              attempt={attempt}
              question={question}
              index={index}
              answers={question.getParticipantAnswers()}
              isCurrent={index === currentQuestionNumber}
              isRevealing={canRevealAnswer(question)}
              isSaving={savingQuestionNo === index || attempt.isSubmitting}
              canViewReport={canViewReport}
              isQuizCompleted={attempt.isHandedIn}
              actions={actions}
            />
          ))}
        </VerticalCarousel>
      </View>
      <QuizSubmitConfirmationView
        forwardedRef={confirmation}
        isSavingQuiz={attempt.isSubmitting}
        unansweredQuestions={unansweredQuestions}
        onCancel={() => confirmation.current?.close()}
        onSubmit={() => void attempt.setSubmittedConfirmationStatus()}
      />
      <AppModalAlert
        forwardedRef={answerAllMessage}
        message={activity.quiz.answerAllQuestion}
        positiveText={common.showText}
        // Wait: iPhones can't open a box while another one is still closing.
        onPositive={() => afterInteractions(() => questionList.current?.open())}
        isCancelable
      />
      <QuizDirectNavigationView
        forwardedRef={questionList}
        quizQuestionAnswers={questions}
        isNavigationDisabledForUnAnswered={
          quizSettings.shouldRevealExplanationByQuestion && !attempt.isHandedIn
        }
        onNavigateToSelectedQuestion={goToQuestion}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  view: { flex: 1, overflow: 'hidden', backgroundColor: CurrentTheme.Theme.WHITE },
  cards: { flex: 1, marginTop: 62 },
  // If the learner can only go forward, the header and the time left both stay on show.
  belowTime: { marginTop: 88 },
});

import { useEffect, useEffectEvent, useState } from 'react';
import { ActivityTypes } from '../../core/activityTypes';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { parseJson } from '../../core/lib/parseJson';
import { showSnackbar } from '../../core/notices';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { LiveClassHelper } from '../../live/LiveClassHelper';
import { Activity } from '../../models/activity/Activity';
import { appState } from '../../platform/appState';
import { subscribeToPageEnd } from '../../platform/pageEnd';
import { closeOwnScreen } from '../../shell/navigation/ownScreen';
import type { ContentLanguageOption } from '../../ui/dialogs/ActivityLanguageChangeModal';
import { Snackbar } from '../../ui/dialogs/Snackbar';
import { useIsMounted } from '../../ui/useIsMounted';
import { useLatest } from '../../ui/useLatest';
import { useRestartConfirmation } from '../../ui/useLeaveConfirmation';
import { useOnReconnect } from '../../ui/useOnReconnect';
import type { ActivityPlayerProps } from '../ActivityPlayerProps';
import type { useLeaveActivity } from '../useLeaveActivity';
import { QuizParticipantView } from './answering/QuizParticipantView';
import { QuizProctoredPromptView } from './proctoring/QuizProctoredPromptView';
import { useProctoredDevice } from './proctoring/useProctoredDevice';
import { QuizAttempt } from './QuizAttempt';
import { QuizNotStartedView } from './QuizNotStartedView';
import { type QuizAddress, QuizParticipantApi } from './QuizParticipantApi';
import { QuizTimeUpView } from './QuizTimeUpView';
import { QuizTracker } from './QuizTracker';
import { QuizViewMode } from './QuizViewMode';
import type { LoadedQuiz } from './readQuiz';
import { QuizParticipantSubmittedView } from './result/QuizParticipantSubmittedView';

interface QuizPlayerProps extends ActivityPlayerProps {
  quiz: LoadedQuiz;
  /** Address of the language variant that is open. */
  address: QuizAddress;
  languages: ContentLanguageOption[];
  activeLanguage: string;
  onSelectLanguage: (language: ContentLanguageOption) => void;
  /**
   * Called to load the quiz again, for the next attempt. `isNew` is false if another device has already
   * started it, or has passed the quiz.
   */
  onReset: (isNew: boolean) => void;
  leaving: ReturnType<typeof useLeaveActivity>;
}

/** Reports the submission to the live session, whose teacher sees who is done. */
function notifyLiveSession({ route }: ActivityPlayerProps, activityId: number) {
  const { mappingType, liveSessionId } = route.params?.selectedModule ?? {};
  if (mappingType !== Activity.ActivityMappingTypes.LIVE) return;
  LiveClassHelper.sendActivitySubmissionMessageFromLearner({ activityId, liveSessionId });
}

const failedReset = () => CurrentLanguage.Language.activity.quiz.failedFetchingReAttemptData;

function showFailedReset() {
  const { common } = CurrentLanguage.Language;
  showSnackbar({
    text: failedReset(),
    duration: 'indefinite',
    action: { text: common.dismissText, textColor: CurrentTheme.Theme.ALERT },
  });
}

/** Shows a loaded quiz in the view that its state calls for. */
export function QuizPlayer(props: QuizPlayerProps) {
  const { quiz, address, leaving, languages } = props;
  const { quizId } = address;
  // If a module or a live class opens a quiz that is open already, the player stays and gets new props.
  const latest = useLatest(props);
  const [attempt] = useState(
    () =>
      new QuizAttempt({
        ...address,
        quiz,
        isToComplete: props.isToComplete,
        userId: props.user.userId,
        goBack: () => closeOwnScreen(props.navigation),
        onSubmitted: () => handleSubmission(),
      }),
  );
  attempt.use();
  // A phone that wakes up may be offline at first, so this runs again when the connection is back.
  const isOnline = useOnReconnect(() => attempt.saves.comeBack());
  // Ask before a reload while offline: a browser does not store the answers, and a closing page cannot send
  // them.
  useRestartConfirmation(!isOnline && attempt.isUnderWay && attempt.saves.hasUnsavedAnswers);
  useProctoredDevice(attempt.isProctored && quiz.viewStatus !== QuizViewMode.SUBMITTED);

  const handleSubmission = () => {
    notifyLiveSession(latest.current, quizId);
    // `leaving` keeps the tracker: if this save fails, it tries again when the learner leaves.
    leaving.tracker.current?.stopTracking().catch(() => undefined);
  };
  const begin = useEffectEvent(() => {
    const tracker = new QuizTracker({
      attempt,
      onCompleted: () =>
        latest.current.onUpdateActivityConsumed(props.activityId, quizId, props.displayedActivityId),
      analyticsId: quiz.analyticsId,
      activityId: quizId,
      activityType: ActivityTypes.QUIZ,
      isHostedModule: address.isHostedModule,
      moduleId: address.moduleId,
    });
    tracker.setControlTimeout();
    leaving.hold(tracker);
    props.setAnalyticsTracker(tracker);
    attempt.saves.begin();
  });
  const end = useEffectEvent(() => {
    leaving.drop();
    attempt.saves.end();
  });
  useEffect(() => {
    begin();
    const stopListening = appState.subscribe((state) => {
      if (state === 'background') attempt.saves.keepAll();
      if (state === 'active') attempt.saves.comeBack();
    });
    const stopWaiting = subscribeToPageEnd(() => attempt.saves.keepAtPageEnd());
    return () => {
      stopListening();
      stopWaiting();
      end();
    };
  }, [attempt]);

  const leave = () => leaving.leave(props.onBack);
  const isMounted = useIsMounted();
  // Remove the failure message together with the result that it belongs to.
  useEffect(() => () => Snackbar.withdraw(failedReset()), []);
  const reattempt = async () => {
    Snackbar.withdraw(failedReset());
    let isNew: boolean | null;
    try {
      isNew = await QuizParticipantApi.resetQuizProgressAndRestart(address, !attempt.hasUserPassed());
    } catch {
      if (isMounted.current) showFailedReset();
      return;
    }
    // Null means that the learner has passed on another device: the module's list must keep that.
    if (isNew !== null) props.onResetQuiz();
    props.onReset(isNew === true);
  };

  const { NOT_STARTED, PROCTORED, ANSWERING, VIEWING, TIMEUP_NOTIFICATION, SUBMITTED } = QuizViewMode;
  switch (attempt.quizViewMode) {
    case PROCTORED:
      return (
        <QuizProctoredPromptView
          navigation={props.navigation}
          onNext={() => attempt.setMode(NOT_STARTED)}
          onCancel={leave}
        />
      );
    case NOT_STARTED:
      return (
        <QuizNotStartedView
          attempt={attempt}
          activityName={props.activityName}
          address={address}
          languages={languages}
          selectedLanguageId={props.activeLanguage}
          canShowTranslate={languages.length > 1 && quiz.attemptCount === 0}
          onChangeLanguage={props.onSelectLanguage}
          onUpdateQuizParticipantStatus={(isNew) => (isNew ? attempt.start() : props.onReset(false))}
          onBack={leave}
        />
      );
    case ANSWERING:
    case VIEWING:
      return (
        <QuizParticipantView
          key={attempt.quizViewMode}
          attempt={attempt}
          quizId={quizId}
          activityName={props.activityName}
          isRevealing={attempt.quizViewMode === VIEWING}
          goBack={() => attempt.setMode(SUBMITTED)}
          onGoBackToActivityList={leave}
        />
      );
    case TIMEUP_NOTIFICATION:
      return (
        <QuizTimeUpView
          isSubmitting={attempt.isSubmitting}
          onRetry={() => void attempt.setSubmittedConfirmationStatus()}
          activityName={props.activityName}
          onBack={leave}
        />
      );
    case SUBMITTED:
      return (
        <QuizParticipantSubmittedView
          {...props}
          attempt={attempt}
          quizId={quizId}
          isRevealed={quiz.isRevealed}
          canHideResults={parseJson(props.metaInformation)?.canHideResults === true}
          onQuizReattempt={reattempt}
          onGoBackToActivityList={leave}
          onGoToNextActivity={() => leaving.leave(props.onNext)}
        />
      );
    default:
      return null;
  }
}

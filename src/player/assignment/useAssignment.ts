import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { type Moment, passedSince } from '../../core/dates/measuredTime';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { parseJson } from '../../core/lib/parseJson';
import { showSnackbar } from '../../core/notices';
import type { MoreOptions } from '../../core/requests/request';
import { throwIfRefused, throwIfStatusFalse } from '../../core/requests/throwIfRefused';
import { unlessDone } from '../../core/requests/unlessDone';
import { showFailureBriefly } from '../../core/showFailure';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { LiveClassHelper } from '../../live/LiveClassHelper';
import type { FileAttachment } from '../../media/FileAttachment';
import { Activity } from '../../models/activity/Activity';
import { logFailure } from '../../models/logFailure';
import { appState } from '../../platform/appState';
import { deviceInfo } from '../../platform/device';
import { isComputer } from '../../platform/isComputer';
import { subscribeToPageEnd } from '../../platform/pageEnd';
import { useDraft } from '../../ui/useDraft';
import { useLatest } from '../../ui/useLatest';
import { useRestartConfirmation } from '../../ui/useLeaveConfirmation';
import { useOnReconnect } from '../../ui/useOnReconnect';
import type { OpenActivity } from '../ActivityLoader';
import type { ActivityPlayerProps } from '../ActivityPlayerProps';
import { AssignmentAPIHelper } from '../AssignmentAPIHelper';
import { AnalyticsTracker } from '../analytics/AnalyticsTracker';
import { inTime } from '../analytics/inTime';
import { showAlreadySubmitted } from '../showAlreadySubmitted';
import { parseBlocksToText, parseTextToBlocs } from './answerText';
import { LearnerAssignmentActivity } from './LearnerAssignmentActivity';
import {
  readAssignment,
  rememberAddedFile,
  rememberDeletedFile,
  rememberSavedTexts,
  rememberSubmission,
} from './ownAnswers';
import { isUnsaved, textToGoOnWith, unsavedTexts } from './unsavedTexts';

export interface LoadedAssignment {
  assignment: LearnerAssignmentActivity;
  analyticsId: number;
  /** When the assignment was opened: the time spent counts from here. */
  startTime: Moment;
}
export type AssignmentProps = ActivityPlayerProps & OpenActivity<LoadedAssignment>;

export interface Answer {
  /** The text in the input. */
  responseText: string;
  /** The text that the server has, as JSON of a block document. */
  responseRawText: string;
  /** Texts that were sent without a reply: the server may have saved any of them. */
  sentTexts: string[];
  responseAttachments: FileAttachment[];
}

const { isHandedIn } = LearnerAssignmentActivity;
const { IN_PROGRESS, SUBMITTED } = LearnerAssignmentActivity.ParticipantAssignmentQuestionStatus;

/** How long a save waits for the server's latest answers once a phone's tab is left, in milliseconds. */
const MAX_FETCH_TIME = 1000;

/** Whether a phone's browser may close this tab at any moment. On a computer, a background tab stays open. */
const isTabLeft = () => deviceInfo.isBrowser && !isComputer() && appState.current() === 'background';

const findFile = (files: FileAttachment[], { attachmentId }: FileAttachment) =>
  files.find((one) => String(one.attachmentId) === String(attachmentId));

/** The learner's answers: writing, attaching files, saving and handing in. */
export function useAssignment(props: AssignmentProps) {
  const { details, leaving, activityId } = props;
  const { assignment, startTime } = details;
  // A module or a live class may open an assignment that is already open: the player then stays and gets new
  // props.
  const latestProps = useLatest(props);
  const draft = useDraft(`assignment ${assignment.assignmentId}`);
  const [participantStatus, setParticipantStatus] = useState(assignment.participantStatus);
  const [answers, setAnswers] = useState<Answer[]>(() =>
    assignment.assignmentQuestions.map((question) => ({
      responseText: textToGoOnWith(isHandedIn(assignment.participantStatus) ? '' : draft.text, question),
      responseRawText: question.responseRawText,
      sentTexts: [],
      responseAttachments: question.responseAttachments,
    })),
  );
  const [isHandingIn, setIsHandingIn] = useState(false);
  const [hasFailed, setFailed] = useState(false);
  const latestAnswers = useRef(answers);
  /**
   * Starts as true if an earlier visit handed in, but ended before the server knew that the activity is
   * completed.
   */
  const hasSubmitted = useRef(props.isToComplete && isHandedIn(assignment.participantStatus));
  /** A hand-in got no reply. It may have arrived: a draft sent now would open the assignment again. */
  const mayBeHandedIn = useRef(false);
  /** The learner knows that the answers were already handed in: saves that are still waiting say nothing. */
  const isEndTold = useRef(false);
  const isConsumed = useRef(false);
  const isClassNotified = useRef(false);
  const lastRequest = useRef<Promise<unknown>>(Promise.resolve());
  const limitFetchTime = useRef(() => {});

  const change = (index: number, part: (answer: Answer) => Partial<Answer>) => {
    latestAnswers.current = latestAnswers.current.map((one, at) =>
      at === index ? { ...one, ...part(one) } : one,
    );
    setAnswers(latestAnswers.current);
    draft.write(unsavedTexts(assignment.assignmentQuestions, latestAnswers.current));
  };

  /**
   * Gets the assignment from the server: it may have changed on another device. A failure is not reported
   * while the app is in the background, because the learner would come back to an alert that nobody expects.
   */
  const fetchRecord = (more: MoreOptions = { suppressEvents: appState.current() === 'background' }) =>
    AssignmentAPIHelper.getAssignmentActivityDetails(props.variantActivityId, more);
  const fetchAssignment = async (more?: MoreOptions) => {
    const record = await fetchRecord(more);
    return record && readAssignment(record);
  };
  /**
   * Gets the latest answers before a save. Once a phone's tab is left, it soon gives up, so that the save
   * still goes out.
   */
  const fetchBeforeSave = () =>
    new Promise<LearnerAssignmentActivity | null>((resolve, reject) => {
      fetchAssignment().then(resolve, (failure) => (isTabLeft() ? resolve(null) : reject(failure)));
      limitFetchTime.current = () => void setTimeout(() => isTabLeft() && resolve(null), MAX_FETCH_TIME);
      if (isTabLeft()) limitFetchTime.current();
    });

  const textsOf = (onServer: LearnerAssignmentActivity | null) =>
    assignment.assignmentQuestions.map(({ questionId }, index) => {
      const question = onServer?.assignmentQuestions.find((one) => one.questionId === questionId);
      return parseBlocksToText((question ?? latestAnswers.current[index]).responseRawText);
    });

  /** Notifies the trainer, if a live class has opened the assignment. */
  const notifyClass = () => {
    const { mappingType, liveSessionId } = latestProps.current.route.params?.selectedModule ?? {};
    if (isClassNotified.current || mappingType !== Activity.ActivityMappingTypes.LIVE) return;
    isClassNotified.current = true;
    LiveClassHelper.sendActivitySubmissionMessageFromLearner({ activityId, liveSessionId });
  };

  /** Shows the answers that another device has handed in. Unsaved texts from here are dropped. */
  const showHandedIn = (onServer: LearnerAssignmentActivity) => {
    for (const [index, responseText] of textsOf(onServer).entries()) {
      change(index, () => ({
        responseText,
        responseRawText: parseTextToBlocs(responseText),
        sentTexts: [],
      }));
    }
    hasSubmitted.current = true;
    isEndTold.current = true;
    // Locks the answers until the reload is done.
    setParticipantStatus(onServer.participantStatus);
    showAlreadySubmitted();
    if (mayBeHandedIn.current) notifyClass();
    void props.reload();
  };

  /** Resolves with false after the reply "false", which may mean yes or no: the next load shows which. */
  const save = async (responses: string[], assignmentStatus: number, isLastMoment: boolean) => {
    const { assignmentId, assignmentQuestions } = assignment;
    const record = {
      assignmentId,
      timeSpent: passedSince(startTime),
      assignmentStatus,
      assignmentQuestions: assignmentQuestions.map(({ questionId }, index) => ({
        questionId,
        responseObject: responses[index],
        questionContextID: assignmentId,
      })),
    };
    const reply = await AssignmentAPIHelper.saveParticipantAssignmentResponse(record, isLastMoment);
    if (!reply) throw new Error('The server did not agree');
    const verdict = parseJson(reply);
    throwIfStatusFalse(verdict);
    return verdict !== false;
  };

  /**
   * Sends a text for every question, because a save replaces them all: where the learner has written nothing
   * new, the server's own text. Resolves with false if another device has handed in.
   */
  const send = async (
    written: (string | undefined)[],
    assignmentStatus: number,
    isLastMoment: boolean,
  ): Promise<boolean> => {
    const fetchLatest = mayBeHandedIn.current ? fetchAssignment : fetchBeforeSave;
    const onServer = isLastMoment ? null : await fetchLatest();
    const serverTexts = textsOf(onServer);
    const texts = serverTexts.map((text, index) => written[index] ?? text);
    const responses = texts.map(parseTextToBlocs);
    // An earlier try may have handed in and lost its reply, or another device has handed in.
    const isDone = onServer !== null && isHandedIn(onServer.participantStatus);
    if (isDone && texts.some((text, index) => text !== serverTexts[index])) {
      showHandedIn(onServer);
      return false;
    }
    let isConfirmed = true;
    if (!isDone) {
      for (const [index, text] of written.entries()) {
        if (text !== undefined) change(index, ({ sentTexts }) => ({ sentTexts: [...sentTexts, text] }));
      }
      mayBeHandedIn.current = assignmentStatus === SUBMITTED;
      isConfirmed = await save(responses, assignmentStatus, isLastMoment || isTabLeft());
    }
    const status = isDone ? SUBMITTED : assignmentStatus;
    const saved = assignment.assignmentQuestions.flatMap(({ questionId }, index) => {
      // Skip another device's texts: it may have changed them again since.
      if (written[index] === undefined) return [];
      const { responseRawText, sentTexts } = latestAnswers.current[index];
      const replaced = [parseBlocksToText(responseRawText), serverTexts[index], ...sentTexts];
      return { questionId, responseObject: responses[index], replaced };
    });
    rememberSavedTexts(assignment.assignmentId, saved);
    if (isConfirmed && status === SUBMITTED) rememberSubmission(assignment.assignmentId);
    for (const [index, responseRawText] of responses.entries()) {
      change(index, (answer) => ({
        responseRawText,
        sentTexts: [],
        ...(written[index] === undefined && !isUnsaved(answer) && { responseText: texts[index] }),
      }));
    }
    setParticipantStatus(status);
    hasSubmitted.current = status === SUBMITTED;
    if (hasSubmitted.current) draft.write('');
    // This draft has noticed a hand-in whose reply got lost. After a second hand-in, `finish` notifies the
    // class.
    if (isDone && mayBeHandedIn.current && assignmentStatus !== SUBMITTED) notifyClass();
    return true;
  };

  /**
   * Sends one save after the other. A draft that arrived after the hand-in would open the assignment again.
   */
  const saveInTurn = (assignmentStatus: number, isLastMoment = false): Promise<boolean> => {
    const texts = latestAnswers.current.map(({ responseText }) => responseText);
    const turn = isLastMoment ? Promise.resolve() : lastRequest.current;
    const request = turn.then(() => {
      if (isEndTold.current) return false;
      if (hasSubmitted.current && assignmentStatus !== SUBMITTED) return true;
      // Check this only now: the save before may have sent a text that the learner has changed back since.
      const written = latestAnswers.current.map((answer, index) =>
        isUnsaved(answer) ? texts[index] : undefined,
      );
      return send(written, assignmentStatus, isLastMoment);
    });
    lastRequest.current = Promise.allSettled([lastRequest.current, request]);
    request.then(
      () => setFailed(false),
      () => setFailed(true),
    );
    return request;
  };

  /**
   * Saves unsaved texts. If there are none, checks whether a hand-in without a reply has arrived, but not for
   * long, because the learner may be waiting to leave. `isLastMoment` means that the browser is closing the
   * page: a hand-in that is under way is then sent again, because the browser may cancel its first request.
   */
  const keepDraft = async (isLastMoment = false) => {
    if (!isLastMoment) await lastRequest.current;
    if (hasSubmitted.current || isHandedIn(participantStatus)) return;
    const isSubmission = isLastMoment && isHandingIn;
    if (isSubmission || latestAnswers.current.some(isUnsaved)) {
      await saveInTurn(isSubmission ? SUBMITTED : IN_PROGRESS, isLastMoment);
    } else if (mayBeHandedIn.current && !isLastMoment) {
      await inTime(showServerChanges(true));
    }
  };

  /**
   * Shows what another device has saved, except where the learner has unsaved texts. Stops if a save begins,
   * which gets the latest answers itself. With `isLeaving`, it only notices a hand-in whose reply got lost: the
   * learner may not try again.
   */
  const showServerChanges = async (isLeaving = false) => {
    const turn = lastRequest.current;
    await turn;
    if (hasSubmitted.current) return;
    const onServer = await fetchAssignment({ suppressEvents: true }).catch(() => null);
    if (!onServer || turn !== lastRequest.current || hasSubmitted.current) return;
    if (isHandedIn(onServer.participantStatus)) {
      const isAsWritten = textsOf(onServer).every(
        (text, index) => text === latestAnswers.current[index].responseText,
      );
      // If this is the learner's own hand-in whose reply got lost, the next try notices it and completes the
      // activity.
      if (!(mayBeHandedIn.current && isAsWritten)) {
        if (!isLeaving) showHandedIn(onServer);
      } else if (isLeaving) {
        hasSubmitted.current = true;
        rememberSubmission(assignment.assignmentId);
        setParticipantStatus(onServer.participantStatus);
        notifyClass();
      }
      return;
    }
    // By now, the learner may have opened the assignment again: going on would delete that visit's draft.
    if (isLeaving) return;
    for (const [index, { questionId }] of assignment.assignmentQuestions.entries()) {
      const question = onServer.assignmentQuestions.find((one) => one.questionId === questionId);
      if (!question) continue;
      const { responseRawText, responseAttachments } = question;
      const responseText = parseBlocksToText(responseRawText);
      change(index, (answer) => ({
        // Another device may have added or deleted files. Keep the others as they are: one may be playing.
        responseAttachments: responseAttachments.map(
          (file) => findFile(answer.responseAttachments, file) ?? file,
        ),
        ...(!isUnsaved(answer) && { responseRawText, responseText }),
      }));
    }
  };

  const changeText = (index: number, responseText: string) => {
    // Get the latest answers at the first letter: if the browser closes the page before the next save, there
    // is no time for it.
    if (deviceInfo.isBrowser && !latestAnswers.current.some(isUnsaved)) void showServerChanges();
    change(index, () => ({ responseText }));
  };

  const notifyModule = () => {
    if (isConsumed.current) return;
    isConsumed.current = true;
    const { onUpdateActivityConsumed, displayedActivityId } = latestProps.current;
    onUpdateActivityConsumed(activityId, activityId, displayedActivityId);
  };

  const begin = useEffectEvent(() => {
    // The attempt was handed in on another device, so its draft is out of date.
    if (isHandedIn(assignment.participantStatus)) draft.write('');
    const tracker = new AnalyticsTracker({
      keepAnswers: () => keepLatestDraft.current(),
      updateCurrentUsageAnalytics: () => ({
        metaData: '',
        markComplete: hasSubmitted.current && !assignment.getIsPassNeeded(),
      }),
      onSaved: ({ markComplete }) => markComplete && notifyModule(),
      analyticsId: details.analyticsId,
      activityId,
      activityType: props.activityType,
      isActualTimeSpent: true,
    });
    tracker.setControlTimeout();
    leaving.hold(tracker);
    props.setAnalyticsTracker(tracker);
  });
  const keepLatestDraft = useLatest(keepDraft);
  /** Called when the learner returns to the app, or has a connection again. */
  const comeBack = () => {
    if (!isHandedIn(participantStatus)) void showServerChanges();
  };
  const isOnline = useOnReconnect(comeBack);
  // While saves fail, the one that a browser's page sends as it closes would fail, too: ask before a reload.
  useRestartConfirmation((hasFailed || !isOnline) && answers.some(isUnsaved));
  const comeBackToTab = useEffectEvent(comeBack);
  const end = useEffectEvent(() => leaving.drop());
  useEffect(() => {
    begin();
    const stopListening = appState.subscribe((next) => {
      // Show what another device has saved before the learner writes over it.
      if (next === 'active') comeBackToTab();
      if (next !== 'background') return;
      if (isTabLeft()) limitFetchTime.current();
      keepLatestDraft.current().catch(() => undefined);
    });
    const stopWaiting = subscribeToPageEnd(() => {
      keepLatestDraft.current(true).catch(() => undefined);
    });
    return () => {
      stopListening();
      stopWaiting();
      end();
    };
  }, []);

  const finish = () => {
    const tracker = leaving.tracker.current;
    tracker?.stopTracking().then(
      () => {
        // Nothing is left to save on the way out. By now, another attempt may have a tracker of its own.
        if (leaving.tracker.current === tracker) leaving.tracker.current = null;
      },
      // The tracker stays in `leaving`, so leaving the activity tries again.
      () => undefined,
    );
    if (!assignment.getIsPassNeeded()) notifyModule();
    notifyClass();
  };

  /** Saves all answers as a draft or hands them in, and shows the learner how that went. */
  const saveParticipantResponse = async (isSubmission = false) => {
    const { activity } = CurrentLanguage.Language;
    if (isSubmission) setIsHandingIn(true);
    try {
      const isTaken = await saveInTurn(isSubmission ? SUBMITTED : IN_PROGRESS);
      if (!isTaken) {
        setIsHandingIn(false);
        return;
      }
    } catch (failure) {
      logFailure(isSubmission ? 'Assignment submission' : 'Assignment draft', failure);
      if (isSubmission) setIsHandingIn(false);
      const { submissionFailed, failedSavingResponses } = activity.assignment;
      showFailureBriefly(isSubmission ? submissionFailed : failedSavingResponses);
      return;
    }
    showSnackbar({
      text: isSubmission ? activity.submittedYourResponse : activity.savedYourResponse,
      backgroundColor: CurrentTheme.Theme.SUCCESS,
    });
    if (isSubmission) finish();
  };

  const addAttachment = (index: number, attachment: FileAttachment) => {
    rememberAddedFile(assignment.assignmentId, assignment.assignmentQuestions[index].questionId, attachment);
    change(index, ({ responseAttachments: list }) => ({
      responseAttachments: findFile(list, attachment) ? list : [...list, attachment],
    }));
  };

  /** Rejects unless the file is gone from the server. */
  const deleteAttachment = async (index: number, { attachmentId }: FileAttachment) => {
    const isGone = async () => {
      // Don't use `fetchAssignment` here: it adds files that were uploaded a moment ago, so a new file would
      // never seem to be gone.
      const record = await fetchRecord();
      if (!record) return false;
      const files = new LearnerAssignmentActivity(record).assignmentQuestions.flatMap(
        (question) => question.responseAttachments,
      );
      return !files.some((one) => String(one.attachmentId) === String(attachmentId));
    };
    const asked = AssignmentAPIHelper.deleteFileAttachment({ attachmentId });
    await unlessDone(
      asked.then((reply) => throwIfRefused(parseJson(reply))),
      isGone,
    );
    rememberDeletedFile(assignment.assignmentId, attachmentId);
    change(index, ({ responseAttachments: list }) => ({
      responseAttachments: list.filter((one) => String(one.attachmentId) !== String(attachmentId)),
    }));
  };

  return {
    assignment,
    answers,
    isNotSubmitted: !isHandedIn(participantStatus),
    /** Texts can't be changed then: changes would no longer be sent. */
    isHandingIn,
    /** Handed in, but not evaluated yet. */
    isCompleted: participantStatus === SUBMITTED,
    saveParticipantResponse,
    changeText,
    addAttachment,
    deleteAttachment,
  };
}

export type AssignmentWork = ReturnType<typeof useAssignment>;

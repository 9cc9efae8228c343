import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { type Moment, passedSince } from '../../core/dates/measuredTime';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { parseJson } from '../../core/lib/parseJson';
import { showSnackbar } from '../../core/notices';
import { refuseFailed, refuseNo } from '../../core/requests/refuseNo';
import type { MoreOptions } from '../../core/requests/request';
import { unlessDone } from '../../core/requests/unlessDone';
import { showFailureBriefly } from '../../core/showFailure';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { LiveClassHelper } from '../../live/LiveClassHelper';
import { AssignmentAPIHelper } from '../../manager/AssignmentAPIHelper';
import type { FileAttachment } from '../../media/FileAttachment';
import { Activity } from '../../models/activity/Activity';
import { appState } from '../../platform/appState';
import { deviceInfo } from '../../platform/device';
import { isComputer } from '../../platform/isComputer';
import { subscribeToPageEnd } from '../../platform/pageEnd';
import { useDraft } from '../../social/useDraft';
import { useRetryOnReturn } from '../../ui/lists/useRetryOnReturn';
import { useRestartQuestion } from '../../ui/useLeaveQuestion';
import type { OpenActivity } from '../ActivityLoader';
import type { ActivityPlayerProps } from '../ActivityPlayerProps';
import { sayAlreadySubmitted } from '../sayAlreadySubmitted';
import { AssignmentTracker } from './AssignmentTracker';
import { parseBlocksToText, parseTextToBlocs } from './answerText';
import { LearnerAssignmentActivity } from './LearnerAssignmentActivity';
import { noteAddedFile, noteDeletedFile, noteHandIn, noteSavedTexts, readAssignment } from './ownAnswers';
import { isUnsaved, textToGoOnWith, unsavedTexts } from './unsavedTexts';

export interface LoadedAssignment {
  assignment: LearnerAssignmentActivity;
  analyticsId: number;
  /** The time that was spent counts from here. */
  startTime: Moment;
}
export type AssignmentProps = ActivityPlayerProps & OpenActivity<LoadedAssignment>;

export interface Answer {
  /** As it stands in the input. */
  responseText: string;
  /** As the server has it: JSON text of a block document. */
  responseRawText: string;
  /** What was sent since and never confirmed: the server may hold any of it. */
  sentTexts: string[];
  responseAttachments: FileAttachment[];
}

const { isHandedIn } = LearnerAssignmentActivity;
const { IN_PROGRESS, SUBMITTED } = LearnerAssignmentActivity.ParticipantAssignmentQuestionStatus;

/** What a save waits for its look once a phone's tab is left. */
const PATIENCE = 1000;

/** A phone may end a browser's tab at any moment from here on. At a computer it lives on, and has time for a look. */
const isTabLeft = () => deviceInfo.isBrowser && !isComputer() && appState.current() === 'background';

/** A photo may come from the phone while the text is written at a computer. */
function withFilesOf(held: FileAttachment[], own: FileAttachment[]) {
  const ids = own.map(({ attachmentId }) => String(attachmentId));
  return [...own, ...held.filter(({ attachmentId }) => !ids.includes(String(attachmentId)))];
}

/** What the learner writes, attaches, saves and hands in. */
export function useAssignment(props: AssignmentProps) {
  const { details, leaving, activityId } = props;
  const { assignment, startTime } = details;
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
  const newest = useRef(answers);
  /** Or an earlier visit has, and ended before the server knew that the activity is completed. */
  const hasSubmitted = useRef(props.isToComplete && isHandedIn(assignment.participantStatus));
  /** It was sent so, and never confirmed: a draft without a look might open it again. */
  const mayBeHandedIn = useRef(false);
  const isConsumed = useRef(false);
  const lastRequest = useRef<Promise<unknown>>(Promise.resolve());
  const endLook = useRef(() => {});

  const change = (index: number, part: (answer: Answer) => Partial<Answer>) => {
    newest.current = newest.current.map((one, at) => (at === index ? { ...one, ...part(one) } : one));
    setAnswers(newest.current);
    draft.write(unsavedTexts(assignment.assignmentQuestions, newest.current));
  };

  /**
   * What the server holds by now: the learner may have gone on with it on another device. Who is away has not asked,
   * and would come back to its failure.
   */
  const ask = (more: MoreOptions = { suppressEvents: appState.current() === 'background' }) =>
    AssignmentAPIHelper.getAssignmentActivityDetails(props.variantActivityId, more);
  const look = async (more?: MoreOptions) => {
    const record = await ask(more);
    return record && readAssignment(record);
  };
  /** The same before a save, which waits for it no longer than a moment once the tab is left. */
  const lookInTime = () =>
    new Promise<LearnerAssignmentActivity | null>((resolve, reject) => {
      look().then(resolve, (failure) => (isTabLeft() ? resolve(null) : reject(failure)));
      endLook.current = () => void setTimeout(() => isTabLeft() && resolve(null), PATIENCE);
      if (isTabLeft()) endLook.current();
    });

  const textsOf = (held: LearnerAssignmentActivity | null) =>
    assignment.assignmentQuestions.map(({ questionId }, index) => {
      const question = held?.assignmentQuestions.find((one) => one.questionId === questionId);
      return parseBlocksToText((question ?? newest.current[index]).responseRawText);
    });

  /** Handed in on another device: what was written here meanwhile counts no more. */
  const showHandedIn = (held: LearnerAssignmentActivity) => {
    for (const [index, responseText] of textsOf(held).entries()) {
      change(index, () => ({
        responseText,
        responseRawText: parseTextToBlocs(responseText),
        sentTexts: [],
      }));
    }
    hasSubmitted.current = true;
    // Nothing more is written, nor sent, until the reload is there.
    setParticipantStatus(held.participantStatus);
    sayAlreadySubmitted();
    void props.reload();
  };

  /** Tells whether the server has said yes: after a bare "false", the next look decides. */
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
    refuseFailed(verdict);
    return verdict !== false;
  };

  /** All texts go out: where nothing was written here, the one that the server holds. Tells whether it has them. */
  const send = async (
    written: (string | undefined)[],
    assignmentStatus: number,
    isLastMoment: boolean,
  ): Promise<boolean> => {
    const lookFirst = mayBeHandedIn.current ? look : lookInTime;
    const held = isLastMoment ? null : await lookFirst();
    const heldTexts = textsOf(held);
    const texts = heldTexts.map((text, index) => written[index] ?? text);
    const responses = texts.map(parseTextToBlocs);
    // By an earlier try whose reply got lost, or on another device.
    const isDone = held !== null && isHandedIn(held.participantStatus);
    if (isDone && texts.some((text, index) => text !== heldTexts[index])) {
      showHandedIn(held);
      return false;
    }
    let isSure = true;
    if (!isDone) {
      for (const [index, text] of written.entries()) {
        if (text !== undefined) change(index, ({ sentTexts }) => ({ sentTexts: [...sentTexts, text] }));
      }
      mayBeHandedIn.current = assignmentStatus === SUBMITTED;
      isSure = await save(responses, assignmentStatus, isLastMoment || isTabLeft());
    }
    const status = isDone ? SUBMITTED : assignmentStatus;
    const saved = assignment.assignmentQuestions.flatMap(({ questionId }, index) => {
      // Another device's text went along as it was, and may have been changed back there since.
      if (written[index] === undefined) return [];
      const { responseRawText, sentTexts } = newest.current[index];
      const replaced = [parseBlocksToText(responseRawText), heldTexts[index], ...sentTexts];
      return { questionId, responseObject: responses[index], replaced };
    });
    noteSavedTexts(assignment.assignmentId, saved);
    if (isSure && status === SUBMITTED) noteHandIn(assignment.assignmentId);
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
    return true;
  };

  /** One request at a time, in the order of the presses. A late draft must not open what was handed in. */
  const saveInTurn = (assignmentStatus: number, isLastMoment = false): Promise<boolean> => {
    const texts = newest.current.map(({ responseText }) => responseText);
    const turn = isLastMoment ? Promise.resolve() : lastRequest.current;
    const request = turn.then(() => {
      if (hasSubmitted.current && assignmentStatus !== SUBMITTED) return true;
      // Known only now: an earlier save may have taken what was changed back since.
      const written = newest.current.map((answer, index) => (isUnsaved(answer) ? texts[index] : undefined));
      return send(written, assignmentStatus, isLastMoment);
    });
    lastRequest.current = Promise.allSettled([lastRequest.current, request]);
    request.then(
      () => setFailed(false),
      () => setFailed(true),
    );
    return request;
  };

  /** The last moment is that of a browser's page, which takes along whatever is under way. */
  const keepDraft = async (isLastMoment = false) => {
    if (!isLastMoment) await lastRequest.current;
    const isOpen = !hasSubmitted.current && !isHandedIn(participantStatus);
    const isSubmission = isLastMoment && isHandingIn;
    if (!isOpen || !(isSubmission || newest.current.some(isUnsaved))) return true;
    return saveInTurn(isSubmission ? SUBMITTED : IN_PROGRESS, isLastMoment).then(
      () => true,
      () => false,
    );
  };

  /** Shows what another device has saved, where nothing was written here. A save that begins meanwhile looks itself. */
  const takeNewest = async () => {
    const turn = lastRequest.current;
    await turn;
    if (hasSubmitted.current) return;
    const held = await look({ suppressEvents: true }).catch(() => null);
    if (!held || turn !== lastRequest.current) return;
    if (isHandedIn(held.participantStatus)) {
      const isAsWritten = textsOf(held).every((text, index) => text === newest.current[index].responseText);
      // An own hand-in whose reply got lost: the next try finds out, and completes the activity.
      if (!(mayBeHandedIn.current && isAsWritten)) showHandedIn(held);
      return;
    }
    for (const [index, { questionId }] of assignment.assignmentQuestions.entries()) {
      const question = held.assignmentQuestions.find((one) => one.questionId === questionId);
      if (!question) continue;
      const { responseRawText, responseAttachments } = question;
      const responseText = parseBlocksToText(responseRawText);
      change(index, (answer) => ({
        responseAttachments: withFilesOf(responseAttachments, answer.responseAttachments),
        ...(!isUnsaved(answer) && { responseRawText, responseText }),
      }));
    }
  };

  const changeText = (index: number, responseText: string) => {
    // A browser's page may go before the next save, and has no time for a look then.
    if (deviceInfo.isBrowser && !newest.current.some(isUnsaved)) void takeNewest();
    change(index, () => ({ responseText }));
  };

  const tellModule = () => {
    if (isConsumed.current) return;
    isConsumed.current = true;
    props.onUpdateActivityConsumed(activityId, activityId, props.displayedActivityId);
  };

  const begin = useEffectEvent(() => {
    // Left over from an attempt that was handed in elsewhere.
    if (isHandedIn(assignment.participantStatus)) draft.write('');
    const tracker = new AssignmentTracker({
      keepDraft: () => keepNewest.current(),
      updateCurrentUsageAnalytics: () => ({
        metaData: '',
        markComplete: hasSubmitted.current && !assignment.getIsPassNeeded(),
      }),
      onSaved: ({ markComplete }) => markComplete && tellModule(),
      analyticsId: details.analyticsId,
      activityId,
      activityType: props.activityType,
      isHostedModule: props.isHostedModule,
      moduleId: props.moduleId,
      isActualTimeSpent: true,
    });
    tracker.setControlTimeout();
    leaving.hold(tracker);
    props.setAnalyticsTracker(tracker);
  });
  const keepNewest = useRef(keepDraft);
  useEffect(() => {
    keepNewest.current = keepDraft;
  });
  /** To the tab, or to a connection. */
  const comeBack = () => {
    if (!isHandedIn(participantStatus)) void takeNewest();
  };
  const isOnline = useRetryOnReturn(comeBack);
  // What a browser's page sends at its end would go nowhere, either.
  useRestartQuestion((hasFailed || !isOnline) && answers.some(isUnsaved));
  const comeBackToTab = useEffectEvent(comeBack);
  const end = useEffectEvent(() => leaving.drop());
  useEffect(() => {
    begin();
    const stopListening = appState.subscribe((next) => {
      // Before anything is written over what another device has saved meanwhile.
      if (next === 'active') comeBackToTab();
      if (next !== 'background') return;
      if (isTabLeft()) endLook.current();
      void keepNewest.current();
    });
    const stopWaiting = subscribeToPageEnd(() => void keepNewest.current(true));
    return () => {
      stopListening();
      stopWaiting();
      end();
    };
  }, []);

  const finish = () => {
    // It stays held: should this save fail, leaving tries again.
    leaving.tracker.current?.stopTracking().catch(() => undefined);
    if (!assignment.getIsPassNeeded()) tellModule();
    const { mappingType, liveSessionId } = props.route.params?.selectedModule ?? {};
    if (mappingType === Activity.ActivityMappingTypes.LIVE) {
      LiveClassHelper.sendActivitySubmissionMessageFromLearner({ activityId, liveSessionId });
    }
  };

  /** Saves a draft of all answers, or hands them in, and says how that went. */
  const saveParticipantResponse = async (isSubmission = false) => {
    const { activity } = CurrentLanguage.Language;
    if (isSubmission) setIsHandingIn(true);
    try {
      const isTaken = await saveInTurn(isSubmission ? SUBMITTED : IN_PROGRESS);
      if (!isTaken) {
        setIsHandingIn(false);
        return;
      }
    } catch {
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
    noteAddedFile(assignment.assignmentId, assignment.assignmentQuestions[index].questionId, attachment);
    change(index, ({ responseAttachments: list }) => ({
      responseAttachments: withFilesOf([attachment], list),
    }));
  };

  /** Rejects as long as the server has it. */
  const deleteAttachment = async (index: number, { attachmentId }: FileAttachment) => {
    const isGone = async () => {
      // As it stands there: a file that was added here a moment ago would always seem to be left.
      const record = await ask();
      if (!record) return false;
      const files = new LearnerAssignmentActivity(record).assignmentQuestions.flatMap(
        (question) => question.responseAttachments,
      );
      return !files.some((one) => String(one.attachmentId) === String(attachmentId));
    };
    const asked = AssignmentAPIHelper.deleteFileAttachment({ attachmentId });
    await unlessDone(
      asked.then((reply) => refuseNo(parseJson(reply))),
      isGone,
    );
    noteDeletedFile(assignment.assignmentId, attachmentId);
    change(index, ({ responseAttachments: list }) => ({
      responseAttachments: list.filter((one) => one.attachmentId !== attachmentId),
    }));
  };

  return {
    assignment,
    answers,
    isNotSubmitted: !isHandedIn(participantStatus),
    /** What is written now would not be sent any more. */
    isHandingIn,
    /** Handed in, and not evaluated yet. */
    isCompleted: participantStatus === SUBMITTED,
    saveParticipantResponse,
    changeText,
    addAttachment,
    deleteAttachment,
  };
}

export type AssignmentWork = ReturnType<typeof useAssignment>;

import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { type Moment, passedSince } from '../../core/dates/measuredTime';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { parseJson } from '../../core/lib/parseJson';
import { showSnackbar } from '../../core/notices';
import { refuseNo } from '../../core/requests/refuseNo';
import { unlessDone } from '../../core/requests/unlessDone';
import { showFailureBriefly } from '../../core/showFailure';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { LiveClassHelper } from '../../live/LiveClassHelper';
import { AssignmentAPIHelper } from '../../manager/AssignmentAPIHelper';
import type { FileAttachment } from '../../media/FileAttachment';
import { Activity } from '../../models/activity/Activity';
import { appState } from '../../platform/appState';
import type { OpenActivity } from '../ActivityLoader';
import type { ActivityPlayerProps } from '../ActivityPlayerProps';
import { AssignmentTracker } from './AssignmentTracker';
import { parseBlocksToText, parseTextToBlocs } from './answerText';
import { LearnerAssignmentActivity } from './LearnerAssignmentActivity';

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
  responseAttachments: FileAttachment[];
}

const { IN_PROGRESS, SUBMITTED } = LearnerAssignmentActivity.ParticipantAssignmentQuestionStatus;

/** What the learner writes, attaches, saves and hands in. */
export function useAssignment(props: AssignmentProps) {
  const { details, leaving, activityId } = props;
  const { assignment, startTime } = details;
  const [participantStatus, setParticipantStatus] = useState(assignment.participantStatus);
  const [answers, setAnswers] = useState<Answer[]>(() =>
    assignment.assignmentQuestions.map(({ responseRawText, responseAttachments }) => ({
      responseText: parseBlocksToText(responseRawText),
      responseRawText,
      responseAttachments,
    })),
  );
  const [isHandingIn, setIsHandingIn] = useState(false);
  const newest = useRef(answers);
  /** Or an earlier visit has, and ended before the server knew that the activity is completed. */
  const hasSubmitted = useRef(
    props.isToComplete && LearnerAssignmentActivity.isHandedIn(assignment.participantStatus),
  );
  const isConsumed = useRef(false);
  const lastRequest = useRef<Promise<unknown>>(Promise.resolve());

  const change = (index: number, part: (answer: Answer) => Partial<Answer>) => {
    newest.current = newest.current.map((one, at) => (at === index ? { ...one, ...part(one) } : one));
    setAnswers(newest.current);
  };

  /** By a try whose reply got lost. */
  const isHandedInWith = async (responses: string[]) => {
    const record = await AssignmentAPIHelper.getAssignmentActivityDetails(props.variantActivityId);
    const held = record && new LearnerAssignmentActivity(record);
    return (
      held !== null &&
      LearnerAssignmentActivity.isHandedIn(held.participantStatus) &&
      held.assignmentQuestions.every(
        ({ responseRawText }, index) =>
          parseBlocksToText(responseRawText) === parseBlocksToText(responses[index]),
      )
    );
  };

  const send = async (responses: string[], assignmentStatus: number) => {
    const { assignmentId, assignmentQuestions } = assignment;
    const save = async () => {
      const reply = await AssignmentAPIHelper.saveParticipantAssignmentResponse({
        assignmentId,
        timeSpent: passedSince(startTime),
        assignmentStatus,
        assignmentQuestions: assignmentQuestions.map(({ questionId }, index) => ({
          questionId,
          responseObject: responses[index],
          questionContextID: assignmentId,
        })),
      });
      if (!reply) throw new Error('The server did not agree');
      refuseNo(parseJson(reply));
      return assignmentStatus;
    };
    const status = (await unlessDone(save(), () => isHandedInWith(responses))) ?? SUBMITTED;
    for (const [index, responseRawText] of responses.entries()) change(index, () => ({ responseRawText }));
    setParticipantStatus(status);
    hasSubmitted.current = status === SUBMITTED;
  };

  /** One request at a time, in the order of the presses. A late draft must not open what was handed in. */
  const saveInTurn = (assignmentStatus: number): Promise<unknown> => {
    const responses = newest.current.map(({ responseText }) => parseTextToBlocs(responseText));
    const request = lastRequest.current.then(async () => {
      if (hasSubmitted.current && assignmentStatus !== SUBMITTED) return;
      await send(responses, assignmentStatus);
    });
    lastRequest.current = request.catch(() => undefined);
    return request;
  };

  const isUnsaved = ({ responseText, responseRawText }: Answer) =>
    responseText !== parseBlocksToText(responseRawText);
  const keepDraft = async () => {
    await lastRequest.current;
    const isOpen = !hasSubmitted.current && !LearnerAssignmentActivity.isHandedIn(participantStatus);
    if (!isOpen || !newest.current.some(isUnsaved)) return true;
    return saveInTurn(IN_PROGRESS).then(
      () => true,
      () => false,
    );
  };

  const tellModule = () => {
    if (isConsumed.current) return;
    isConsumed.current = true;
    props.onUpdateActivityConsumed(activityId, activityId, props.displayedActivityId);
  };

  const begin = useEffectEvent(() => {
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
  const end = useEffectEvent(() => leaving.drop());
  useEffect(() => {
    begin();
    const stopListening = appState.subscribe((next) => {
      if (next === 'background') void keepNewest.current();
    });
    return () => {
      stopListening();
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
      await saveInTurn(isSubmission ? SUBMITTED : IN_PROGRESS);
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

  return {
    assignment,
    answers,
    isNotSubmitted: !LearnerAssignmentActivity.isHandedIn(participantStatus),
    /** What is written now would not be sent any more. */
    isHandingIn,
    /** Handed in, and not evaluated yet. */
    isCompleted: participantStatus === SUBMITTED,
    saveParticipantResponse,
    changeText: (index: number, responseText: string) => change(index, () => ({ responseText })),
    addAttachment: (index: number, attachment: FileAttachment) =>
      change(index, ({ responseAttachments: list }) => ({ responseAttachments: [...list, attachment] })),
    removeAttachment: (index: number, attachmentId: number) =>
      change(index, ({ responseAttachments: list }) => ({
        responseAttachments: list.filter((one) => one.attachmentId !== attachmentId),
      })),
  };
}

export type AssignmentWork = ReturnType<typeof useAssignment>;

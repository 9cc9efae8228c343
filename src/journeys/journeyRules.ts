import { dayjs } from '../core/dates/dayjs';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { fillTerms } from '../core/languages/fillTerms';
import { parseJson } from '../core/lib/parseJson';
import { isRecord, readRecord, readRecords } from '../core/lib/readValues';
import { PeopleEvaluationHelper } from '../manager/PeopleEvaluationHelper';
import { ModuleBatch } from '../models/classroom/ModuleBatch';
import { dateText } from '../models/dateText';
import { EvaluationCategory, EvaluationType } from '../models/evaluationKinds';
import { Module } from '../models/module/Module';
import { readDate } from '../models/readDate';
import { AdaptiveJourneyModule } from './AdaptiveJourneyModule';
import { Journey } from './Journey';
import { JourneyModule } from './JourneyModule';
import {
  AssignmentFlows,
  AssignmentTypes,
  EvaluationCompletionStatus,
  LearningItemType,
  Types,
} from './journeyTypes';
import type { LearningItemsReply } from './requests';

/** An entry of a timeline: an element of the journey, or an evaluation as the server sends it. */
export type TimelineItem = Record<string, any>;

export interface ItemStatus {
  isNotStarted?: boolean;
  isInProgress?: boolean;
  isCompleted?: boolean;
  isReopened?: boolean;
  completionPercentage?: number;
  /** Text that the card shows in place of its button. */
  moduleStatus?: string;
}

export const isOjt = (item: TimelineItem): boolean => item.isOjtModule?.() === true;

function absenceText(item: TimelineItem): string {
  const isMissed =
    item.batchMeta &&
    item.batchMeta.isNominationBatch !== true &&
    item.batchStatus === Module.States.COMPLETED &&
    item.participantBatchStatus === ModuleBatch.ParticipantAttendanceStatus.ABSENT;
  const startDate = dateText(item.batchStartDate ?? item.moduleStartDate, 'D MMM');
  const endDate = dateText(item.batchEndDate ?? item.moduleEndDate, 'D MMM YYYY');
  if (!isMissed || !startDate || !endDate) return '';
  return fillTerms(CurrentLanguage.Language.journey.journeyModuleAbsentText, { startDate, endDate });
}

/** How far the learner has come with one item. Each kind of item reports that in different fields. */
export function getModuleStatus(item: TimelineItem = {}, isStandardJourney = false): ItemStatus {
  const { completionPercentage, cumulativeTimeSpent } = item;
  if (item.learningItemType === LearningItemType.EVALUATION) {
    return {
      isNotStarted: item.completedStatus < 1 && item.evaluationStatus < 1,
      isInProgress: item.completedStatus === 1 && item.evaluationStatus === 0,
      isCompleted: item.isCompleted,
      completionPercentage: 0,
    };
  }

  const isComplete = Boolean(item.isComplete);
  const isCompleted = isComplete && Boolean(item.completedOn);
  const isNotStarted = !isComplete && completionPercentage === 0;
  const isUnderWay = !isComplete && !readDate(item.completedOn) && completionPercentage > 0;
  if (item.moduleType === Module.ModuleTypes.ARTIFACT) {
    const isBeingRead = cumulativeTimeSpent > 0 && completionPercentage < 100;
    return {
      isInProgress:
        !isStandardJourney &&
        ((Boolean(item.isEnrolled) && !isComplete && completionPercentage > 0) || isBeingRead),
      isCompleted,
      isNotStarted,
      completionPercentage: isBeingRead ? cumulativeTimeSpent : completionPercentage,
    };
  }
  if (item.moduleType === Module.ModuleTypes.MOOC) {
    const isInProgress = completionPercentage === 1 || isUnderWay;
    return { isInProgress, isCompleted, isNotStarted, completionPercentage };
  }
  if (item.moduleType === Module.ModuleTypes.CLASSROOM) {
    return {
      isInProgress: isUnderWay,
      isCompleted,
      isNotStarted,
      completionPercentage: isComplete ? 100 : completionPercentage,
      moduleStatus: absenceText(item),
    };
  }
  if (isOjt(item)) return { isCompleted: item.isCompleted };

  const isReopened =
    item.moduleState === Module.States.REOPENED || readRecord(item.moduleMeta).isReopened === true;
  return {
    isReopened,
    isInProgress: isUnderWay && !isReopened,
    isCompleted: isCompleted && !isReopened,
    isNotStarted: isNotStarted && !isReopened,
    completionPercentage,
    moduleStatus: item.isReopened ? CurrentLanguage.Language.journey.reopened : '',
  };
}

/** In a drip journey, each item opens on its own launch day. */
export function isDripJourney(journey: { journeyMetaData?: string | null } | null | undefined): boolean {
  const { assignmentType, assignmentFlow } = readRecord(journey?.journeyMetaData);
  return assignmentType === AssignmentTypes.AS_I_LEARN && assignmentFlow === AssignmentFlows.DRIP;
}

const counted = ['self', 'peer', 'reportee', 'manager'] as const;

/** How many evaluators of each relation there are, and how many of them have answered. */
const readCounts = (text: unknown) => {
  const counts = parseJson(text);
  if (!isRecord(counts)) return null;
  return counted.map((relation) => ({
    relation,
    count: Number(counts[`${relation}Count`] ?? 0),
    completedCount: Number(counts[`${relation}CompletedCount`] ?? 0),
  }));
};

/** Complete means: the learner has answered, and at least one evaluator of each other relation. */
export function getEvaluationCompletionStatus(userCompletion: unknown, _isSurvey?: boolean): number {
  const counts = readCounts(userCompletion);
  if (!counts) return EvaluationCompletionStatus.NOT_STARTED;
  const relations = counts.map(({ relation, count, completedCount }) => ({
    count,
    isDone: count === 0 || (relation === 'self' ? completedCount === count : completedCount > 0),
  }));
  if (relations.every(({ isDone }) => isDone)) return EvaluationCompletionStatus.COMPLETED;
  const hasAnswer = relations.some(({ count, isDone }) => count > 0 && isDone);
  const [self] = counts;
  return hasAnswer || self.count === 0
    ? EvaluationCompletionStatus.IN_PROGRESS
    : EvaluationCompletionStatus.NOT_STARTED;
}

export interface CategoryStatus {
  evaluationCategory: string;
  /** All evaluators of this category have answered. */
  isCompleted: boolean;
}

const categories = {
  self: EvaluationCategory.SELF,
  peer: EvaluationCategory.PEER,
  reportee: EvaluationCategory.REPORTEE,
  manager: EvaluationCategory.MANAGER,
};

export const getEvaluationCategoriesStatus = (userCompletion: unknown): CategoryStatus[] =>
  (readCounts(userCompletion) ?? [])
    .filter(({ count }) => count > 0)
    .map(({ relation, count, completedCount }) => ({
      evaluationCategory: PeopleEvaluationHelper.getEvaluationCategoryShortText(categories[relation]) ?? '',
      isCompleted: completedCount === count,
    }));

const isAnswered = ({ userCompletion }: TimelineItem) =>
  getEvaluationCompletionStatus(userCompletion) === EvaluationCompletionStatus.COMPLETED;

/** Whether this is a survey that the learner can't answer any more. Feedback about people never ends. */
export function isExpiredSurvey(item: TimelineItem): boolean {
  const due = readDate(item.evaluationDueDate);
  return (
    item.evaluationType === EvaluationType.GENERAL_FEEDBACK &&
    !isAnswered(item) &&
    due !== null &&
    dayjs().diff(due, 'minute') > 0
  );
}

/** Whether the next items may open. A survey that nobody can answer any more must not lock them for good. */
const isComplete = (item: TimelineItem): boolean =>
  item.learningItemType === LearningItemType.EVALUATION
    ? isAnswered(item) || isExpiredSurvey(item)
    : Boolean(getModuleStatus(item).isCompleted);

/** Whether an item waits for its day, or for the items before it. */
export function isLearningItemLocked(
  launchDate: Parameters<typeof dayjs>[0],
  item: TimelineItem,
  metadata: Record<string, any> | null | undefined,
  items: readonly TimelineItem[],
  isEvaluation: boolean,
  index: number,
  isDrip: boolean,
): boolean {
  if (isDrip) {
    const wasPushed = isEvaluation && Boolean(item.userCompletion);
    return !wasPushed && dayjs(launchDate).isAfter(dayjs(), 'day');
  }
  return metadata?.assignmentFlow === AssignmentFlows.RIGID && !items.slice(0, index).every(isComplete);
}

/** Adds to each evaluation the id of the learner's own run, which the server sends separately. */
export function mapEvaluationFromUserMeta(evaluations: TimelineItem[], userData: unknown): TimelineItem[] {
  const runs = readRecords(readRecord(userData).evaluationRuns);
  for (const evaluation of evaluations) {
    const day = runs.find(({ launchDay }) => launchDay === evaluation.launchDay);
    const run = readRecords(day?.evaluations).find(
      ({ evaluationId }) => evaluationId === evaluation.evaluationId,
    );
    if (run) evaluation.evaluationRunId = run.evaluationRunId;
  }
  return evaluations;
}

/** Some ids come as numbers in one list and as texts in another. */
const isSame = (first: unknown, second: unknown): boolean => String(first ?? '') === String(second ?? '');

/** The timeline of a standard journey: `learningItems` gives the order, other lists hold the records. */
export function orderLearningItems(reply: LearningItemsReply): TimelineItem[] {
  const modules = readRecords(reply.modules).map((record) => new JourneyModule(record));
  const artifacts = readRecords(reply.artifacts).map((record) => new AdaptiveJourneyModule(record));
  const evaluations = mapEvaluationFromUserMeta(readRecords(reply.evaluations), reply.journeyUserMeta);
  const ojts = readRecords(reply.ojts);

  const find = (listed: Record<string, any>): TimelineItem | undefined => {
    const { learningItemType, id, launchDay, mandatoryId } = listed;
    switch (learningItemType) {
      case LearningItemType.MODULE:
        return modules.find(({ moduleId }) => isSame(moduleId, id));
      case LearningItemType.ARTIFACTS: {
        const artifact = artifacts.find(({ moduleId }) => isSame(moduleId, id));
        return artifact && Object.assign(artifact, { launchDay, learningItemType });
      }
      case LearningItemType.EVALUATION:
        return evaluations.find(
          (evaluation) =>
            isSame(evaluation.evaluationId, id) &&
            isSame(evaluation.launchDay, launchDay) &&
            isSame(evaluation.mandatoryId, mandatoryId),
        );
      case LearningItemType.OJT: {
        const ojt = ojts.find(({ ojtId }) => isSame(ojtId, id));
        const moduleType = Module.ModuleTypes.OJT;
        return ojt && new JourneyModule({ ...listed, ...ojt, moduleType, name: ojt.ojtName });
      }
      default:
        return undefined;
    }
  };

  const listed = readRecords(reply.learningItems);
  const isDrip = isDripJourney(new Journey(reply));
  const dayOf = ({ launchDay }: TimelineItem) => Number.parseInt(launchDay, 10) || 0;
  const ordered = isDrip ? [...listed].sort((first, second) => dayOf(first) - dayOf(second)) : listed;
  return ordered.flatMap((item) => find(item) ?? []);
}

export function splitJourneyByType(journeys: Journey[]): [standard: Journey[], others: Journey[]] {
  const isStandard = ({ journeyType }: Journey) => journeyType === Types.STANDARD;
  return [journeys.filter(isStandard), journeys.filter((journey) => !isStandard(journey))];
}

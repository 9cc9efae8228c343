import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { parseJson } from '../core/lib/parseJson';
import { isRecord } from '../core/lib/readValues';
import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';

/** What a manager can do for one reportee. Lists of people are sorted by these numbers. */
export const PeopleStatus = {
  COACH_NOW: 1,
  AWAIT_COACH: 2,
  ACCEPT_COACH: 3,
  COACH_UNAVAILABLE: 4,
  VIEW_METRICS: 5,
  KPI_METRIC_FEATURE_DISABLE: 6,
} as const;
export type PeopleStatus = (typeof PeopleStatus)[keyof typeof PeopleStatus];

/** How a KPI score has to compare with its target before coaching is offered. */
export const CoachingCondition = {
  LESS_THAN: 1,
  LESS_OR_EQUAL: 2,
  EQUAL_TO: 3,
  GREATER_THAN: 4,
  GREATER_OR_EQUAL: 5,
  NOT_EQUAL_TO: 6,
} as const;

interface ConditionMetaData {
  canShowCoachingOnlyWhenTargetNotSatisfied?: boolean;
  coachingCondition?: number;
  /** The score to compare with, as a percentage of the target. */
  percentage?: number;
}

export interface CoachableRecord {
  /** The server may send this as JSON text. */
  conditionMetaData?: ConditionMetaData | string | null;
  kpiScore?: number | null;
  kpiTarget?: number;
  kpiQualitativeScore?: unknown;
  kpiQualitativeTarget?: unknown;
  conditionalCoachingEnabled?: boolean;
  isActionTaken?: boolean;
  isCoachingAccepted?: boolean;
}

type CoachingState = Pick<CoachableRecord, 'isActionTaken' | 'isCoachingAccepted'>;

function readCondition(given: CoachableRecord['conditionMetaData']): ConditionMetaData | null {
  const read = typeof given === 'string' ? parseJson(given) : given;
  return isRecord(read) ? read : null;
}

/** Compares loosely: servers send the same choice as a number or as text. */
// biome-ignore lint/suspicious/noDoubleEquals: a loose comparison is wanted
const isSame = (one: unknown, other: unknown) => one == other;

/** Decides which coaching a manager is offered for one reportee, and has the texts for it. */
export const CoachingHelper = {
  getMyPeopleStatus(record: CoachableRecord): PeopleStatus | undefined {
    const { canShowMetrics, canShowCoachingModule, canShowCoachingOnlyWhenKpiExists } =
      ApplicationSettingsHelper;
    const condition = readCondition(record.conditionMetaData);
    const isConditional = Boolean(condition?.canShowCoachingOnlyWhenTargetNotSatisfied);
    if (!canShowMetrics) {
      if (!canShowCoachingModule) return PeopleStatus.KPI_METRIC_FEATURE_DISABLE;
      return isConditional ? PeopleStatus.VIEW_METRICS : PeopleStatus.COACH_NOW;
    }
    if (!canShowCoachingModule || !isConditional) return PeopleStatus.VIEW_METRICS;
    if (record.kpiScore === null && record.kpiQualitativeScore === null) {
      return canShowCoachingOnlyWhenKpiExists ? PeopleStatus.COACH_UNAVAILABLE : PeopleStatus.COACH_NOW;
    }
    if (record.conditionalCoachingEnabled !== true) {
      return CoachingHelper.getPeopleStatusUnderCondition(
        true,
        record.isActionTaken,
        record.isCoachingAccepted,
      );
    }
    return record.kpiScore !== null
      ? CoachingHelper.getPeopleStatusWhenConditionalCoachingEnabled(record, condition)
      : CoachingHelper.getPeopleStatusForQualitativeMetric(record, condition);
  },

  getPeopleStatusUnderCondition(
    isMet: boolean,
    isActionTaken?: boolean,
    isCoachingAccepted?: boolean,
  ): PeopleStatus {
    if (!isMet) return PeopleStatus.COACH_UNAVAILABLE;
    if (isActionTaken !== true) return PeopleStatus.COACH_NOW;
    return isCoachingAccepted ? PeopleStatus.ACCEPT_COACH : PeopleStatus.AWAIT_COACH;
  },

  /** For KPI results that are numbers. */
  getPeopleStatusWhenConditionalCoachingEnabled(
    { kpiScore, kpiTarget, isActionTaken, isCoachingAccepted }: CoachableRecord,
    condition: ConditionMetaData | null,
  ): PeopleStatus | undefined {
    const ratio = (Number(kpiScore ?? Number.NaN) / Number(kpiTarget ?? Number.NaN)) * 100;
    const threshold = condition?.percentage ?? Number.NaN;
    const comparisons: Record<number, boolean> = {
      [CoachingCondition.LESS_THAN]: ratio < threshold,
      [CoachingCondition.LESS_OR_EQUAL]: ratio <= threshold,
      [CoachingCondition.EQUAL_TO]: ratio === threshold,
      [CoachingCondition.GREATER_THAN]: ratio > threshold,
      [CoachingCondition.GREATER_OR_EQUAL]: ratio >= threshold,
    };
    const isMet = comparisons[condition?.coachingCondition ?? 0];
    return isMet === undefined
      ? undefined
      : CoachingHelper.getPeopleStatusUnderCondition(isMet, isActionTaken, isCoachingAccepted);
  },

  /** For KPI results that are words, such as "good". */
  getPeopleStatusForQualitativeMetric(
    { kpiQualitativeScore, kpiQualitativeTarget, isActionTaken, isCoachingAccepted }: CoachableRecord,
    condition: ConditionMetaData | null,
  ): PeopleStatus | undefined {
    const isAsWanted = isSame(kpiQualitativeScore, kpiQualitativeTarget);
    const decide = (isMet: boolean) =>
      CoachingHelper.getPeopleStatusUnderCondition(isMet, isActionTaken, isCoachingAccepted);
    switch (condition?.coachingCondition) {
      case CoachingCondition.EQUAL_TO:
        return decide(isAsWanted);
      case CoachingCondition.NOT_EQUAL_TO:
        return decide(!isAsWanted);
      default:
        return undefined;
    }
  },

  getCoachingStatusText(
    record?: CoachingState | null,
    defaultText = CurrentLanguage.Language.coach.coach,
  ): string {
    const { awaitingAcceptance, coachingAccepted } = CurrentLanguage.Language.coach;
    if (record?.isCoachingAccepted) return coachingAccepted;
    return record?.isActionTaken ? awaitingAcceptance : defaultText;
  },

  getCoachingStatusTextFromPeopleStatus(status?: PeopleStatus): string | undefined {
    const { awaitingAcceptance, coach, coachingAccepted, coachingPaused } = CurrentLanguage.Language.coach;
    const texts: Record<number, string> = {
      [PeopleStatus.COACH_NOW]: coach,
      [PeopleStatus.AWAIT_COACH]: awaitingAcceptance,
      [PeopleStatus.ACCEPT_COACH]: coachingAccepted,
      [PeopleStatus.COACH_UNAVAILABLE]: coachingPaused,
    };
    return texts[status ?? 0];
  },
};

import { dayjs } from '../../core/dates/dayjs';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { dateText } from '../../models/dateText';
import { readUtcDate } from '../../models/readUtcDate';
import { AssessmentRequestSortKeys, type RequestOrder } from './AssessmentRequestSortKeys';
import { AssessmentRequestStatus } from './AssessmentRequestStatus';
import type { AssessmentRequest, PendingAssessment, RatedSkill, SavedRating } from './requests';
import { SkillAssessmentType } from './SkillAssessmentType';

/** All pending self-ratings, which the learner gives on one screen. */
interface SelfRatingGroup {
  selfRatingSkills: PendingAssessment[];
}
export type PendingItem = PendingAssessment | SelfRatingGroup;

interface RequestSortOption {
  sortOption: string;
  isSelected: boolean;
  key: RequestOrder;
}

/** Groups the self-ratings into one entry at the front; the other assessments follow, newest first. */
export function getGroupedAssessmentItemData(assessments: readonly PendingAssessment[]): PendingItem[] {
  const isSelfRating = ({ assessmentType }: PendingAssessment) =>
    assessmentType === SkillAssessmentType.GROWTH_SIMPLE_SKILL_ASSESSMENT;
  const selfRatingSkills = assessments.filter(isSelfRating);
  const others = assessments.filter((one) => !isSelfRating(one)).reverse();
  return selfRatingSkills.length > 0 ? [{ selfRatingSkills }, ...others] : others;
}

/**
 * Adds or updates a rating in the list. A withdrawn one stays with level 0: if it were missing, the server
 * would keep the old level.
 */
export function storeAssessmentLevels(
  rating: SavedRating,
  saved: readonly SavedRating[],
): readonly SavedRating[] {
  const { skillId, competencyLevel } = rating;
  if (saved.some((one) => one.skillId === skillId)) {
    return saved.map((one) => (one.skillId === skillId ? { ...one, competencyLevel } : one));
  }
  return competencyLevel > 0 ? [...saved, rating] : saved;
}

export const removeCompetencyLevel = <Rated extends Pick<RatedSkill, 'competencyLevel'>>(
  skills: readonly Rated[],
) => skills.map((skill) => ({ ...skill, competencyLevel: 0 }));

/** Progress from 0 to 1. If more is done than the total, the ratio is rounded and divided by 10. */
export function getValidProgress(total: number, done: number): number {
  const ratio = done === 0 ? 0 : done / total;
  return ratio <= 1 ? ratio : Math.round(ratio) / 10;
}

/** Whether a test can't be taken in the app: those of outside providers need the web. */
export const openAssessmentNotAvailablePopup = (assessmentType: string | undefined) =>
  [
    SkillAssessmentType.IMOCHA,
    SkillAssessmentType.HACKEREARTH,
    SkillAssessmentType.MERCER_METTL,
    SkillAssessmentType.CODERBYTE,
  ].some((type) => type === assessmentType);

/** One colour for each position of a rating bar, including "not rated". */
export function getRatingGradientBarColors(positionCount: number): string[] {
  const colors = ['#F6F08A', '#EDE672', '#B1C349', '#90BC40', '#4592C2'];
  return positionCount > 5 ? ['#ECAA88', ...colors] : colors;
}

/** The text and background colour of a level's badge. The highest levels share the last colour. */
export const getValidLevelInfo = (level: number, colors: readonly string[]) => ({
  levelText: level > 0 ? String(level) : '-',
  levelBg: level > 0 ? colors[Math.min(level, colors.length - 1)] : CurrentTheme.Theme.PALEGREYTHREE,
});

export function getDefaultSortingData(): RequestSortOption[] {
  const { earliestFirst, mostRecentFirst } = CurrentLanguage.Language.mySkills;
  const { ASC, DESC } = AssessmentRequestSortKeys;
  return [
    { sortOption: earliestFirst, isSelected: false, key: ASC },
    { sortOption: mostRecentFirst, isSelected: false, key: DESC },
  ];
}

/** Selects an option, or deselects it if it was selected. Only one can be selected. */
export const toggleSortSelection = (
  chosen: RequestSortOption,
  options: readonly RequestSortOption[],
): RequestSortOption[] =>
  options.map((option) => ({ ...option, isSelected: option.key === chosen.key && !option.isSelected }));

/** Requests in progress come first, then those not started, then the completed ones. */
export function defaultSortPendingRequest(requests: readonly AssessmentRequest[]): AssessmentRequest[] {
  const { IN_PROGRESS, NOT_STARTED, COMPLETED } = AssessmentRequestStatus;
  const order: string[] = [IN_PROGRESS, NOT_STARTED, COMPLETED];
  return [...requests].sort((one, other) => order.indexOf(one.status) - order.indexOf(other.status));
}

/** Whether self-ratings are blocked: a manager has to review them, but the learner has none. */
export const isShowManagerNAToggle = (isManagerAvailable: boolean) =>
  ApplicationSettingsHelper.isManagerAssesmentEnabled && !isManagerAvailable;

export function getAssessmentRequestDate(requestedOn: string): { date: string; isRecent: boolean } {
  const { todayText, yesterdayText } = CurrentLanguage.Language.filter;
  const date = dayjs(readUtcDate(requestedOn));
  if (date.isSame(dayjs(), 'day')) return { date: todayText, isRecent: true };
  if (date.isSame(dayjs().subtract(1, 'day'), 'day')) return { date: yesterdayText, isRecent: true };
  return { date: dateText(date, 'MMM, DD YYYY'), isRecent: false };
}

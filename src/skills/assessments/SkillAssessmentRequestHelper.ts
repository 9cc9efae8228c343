import { DateFormatHelper } from '../../core/dates/DateFormatHelper';
import { dayjs } from '../../core/dates/dayjs';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AssessmentRequestSortKeys, type RequestOrder } from './AssessmentRequestSortKeys';
import { AssessmentRequestStatus } from './AssessmentRequestStatus';
import type { AssessmentRequest, PendingAssessment, RatedSkill, SavedRating } from './requests';
import { SkillAssessmentType } from './SkillAssessmentType';

/** The learner's own ratings, which are given together. */
export interface SelfRatingGroup {
  selfRatingSkills: PendingAssessment[];
}
export type PendingItem = PendingAssessment | SelfRatingGroup;

export interface RequestSortOption {
  sortOption: string;
  isSelected: boolean;
  key: RequestOrder;
}

/** The self-ratings as one entry at the front, then the other assessments, the newest first. */
export function getGroupedAssessmentItemData(assessments: readonly PendingAssessment[]): PendingItem[] {
  const isSelfRating = ({ assessmentType }: PendingAssessment) =>
    assessmentType === SkillAssessmentType.GROWTH_SIMPLE_SKILL_ASSESSMENT;
  const selfRatingSkills = assessments.filter(isSelfRating);
  const others = assessments.filter((one) => !isSelfRating(one)).reverse();
  return selfRatingSkills.length > 0 ? [{ selfRatingSkills }, ...others] : others;
}

/**
 * The list with a new rating in it. One that was taken back stays with level 0: the server would keep the old level
 * of a skill that is missing.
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

/** From 0 to 1; what is done beyond the total counts as tenths. */
export function getValidProgress(total: number, done: number): number {
  const ratio = done === 0 ? 0 : done / total;
  return ratio <= 1 ? ratio : Math.round(ratio) / 10;
}

/** Tests of outside providers are taken on the web. */
export const openAssessmentNotAvailablePopup = (assessmentType: string | undefined) =>
  [
    SkillAssessmentType.IMOCHA,
    SkillAssessmentType.HACKEREARTH,
    SkillAssessmentType.MERCER_METTL,
    SkillAssessmentType.CODERBYTE,
  ].some((type) => type === assessmentType);

/** A colour for each place on a rating bar, that for "not rated" included. */
export function getRatingGradientBarColors(positionCount: number): string[] {
  const colors = ['#F6F08A', '#EDE672', '#B1C349', '#90BC40', '#4592C2'];
  return positionCount > 5 ? ['#ECAA88', ...colors] : colors;
}

/** A level as its badge shows it. */
export const getValidLevelInfo = (level: number, colors: readonly string[]) => ({
  levelText: level > 0 ? String(level) : '-',
  levelBg: level > 0 ? colors[level] : CurrentTheme.Theme.PALEGREYTHREE,
});

export function getDefaultSortingData(): RequestSortOption[] {
  const { earliestFirst, mostRecentFirst } = CurrentLanguage.Language.mySkills;
  const { ASC, DESC } = AssessmentRequestSortKeys;
  return [
    { sortOption: earliestFirst, isSelected: false, key: ASC },
    { sortOption: mostRecentFirst, isSelected: false, key: DESC },
  ];
}

/** At most one is chosen; choosing it again leaves none. */
export const toggleSortSelection = (
  chosen: RequestSortOption,
  options: readonly RequestSortOption[],
): RequestSortOption[] =>
  options.map((option) => ({ ...option, isSelected: option.key === chosen.key && !option.isSelected }));

/** What the manager has begun, then what waits, then what is done. */
export function defaultSortPendingRequest(requests: readonly AssessmentRequest[]): AssessmentRequest[] {
  const { IN_PROGRESS, NOT_STARTED, COMPLETED } = AssessmentRequestStatus;
  const order: string[] = [IN_PROGRESS, NOT_STARTED, COMPLETED];
  return [...requests].sort((one, other) => order.indexOf(one.status) - order.indexOf(other.status));
}

/** Ratings go to a manager, and there is none. */
export const isShowManagerNAToggle = (isManagerAvailable: boolean) =>
  ApplicationSettingsHelper.isManagerAssesmentEnabled && !isManagerAvailable;

export function getAssessmentRequestDate(requestedOn: string): { date: string; isRecent: boolean } {
  const { todayText, yesterdayText } = CurrentLanguage.Language.filter;
  const date = dayjs(DateFormatHelper.convertUTCToCurrentTimeZone(requestedOn));
  if (date.isSame(dayjs(), 'day')) return { date: todayText, isRecent: true };
  if (date.isSame(dayjs().subtract(1, 'day'), 'day')) return { date: yesterdayText, isRecent: true };
  return { date: date.format('MMM, DD YYYY'), isRecent: false };
}

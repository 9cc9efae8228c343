import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import type { ScaleLevel } from '../models/getProficiencyLevel';
import { SkillEnrollmentTypes } from './SkillEnrollmentTypes';

/** A skill with one learner's levels and learning time. */
export interface SkillLearnerDetails {
  skillName: string;
  description: string;
  imageUrl?: string;
  programCategoryName?: string;
  /** One of `SkillEnrollmentTypes`. */
  enrollmentType?: number | null;
  /** The skill's id in Korval's own skill library; none or 0 if the organisation made the skill. */
  korvalSkillId?: number | null;
  /** Ids of levels; `current` is null until the learner has been assessed. */
  proficiency?: { current: number | null; target?: number | null; careerTarget?: number | null };
  proficiencyScaleLevels?: ScaleLevel[] | null;
  learningMinutes?: { completed?: number | null; target?: number | null };
  skillAssessmentDetails?: { assessmentId?: number; allowSelfEnrollment?: boolean };
}

export interface LearningProgressDetails {
  title: string;
  description: string;
  buttonText: string;
  /** The learner is not allowed to start the assessment. */
  isButtonLocked: boolean;
  /** Null before the first assessment. */
  progressPercentage: number | null;
  isUserAtMaxProficiency: boolean;
}

export function isAdaptiveAssessmentEnabled(enrollmentType?: number | null): boolean {
  const { isLxpEssentials, isAssessmentsEnabledForCompanyAssigned, isAssessmentsEnabledForSelfAssigned } =
    ApplicationSettingsHelper;
  if (!isLxpEssentials) return false;
  return Boolean(
    enrollmentType === SkillEnrollmentTypes.ROLE_BASED_SKILL
      ? isAssessmentsEnabledForCompanyAssigned
      : isAssessmentsEnabledForSelfAssigned,
  );
}

/** Texts about the learner's progress and the next step; null if there is nothing to say yet. */
export function getLearningProgressDetails(skill: SkillLearnerDetails): LearningProgressDetails | null {
  const { banner } = CurrentLanguage.Language.mySkills;
  const current = skill.proficiency?.current;
  const levels = (skill.proficiencyScaleLevels ?? []).map(({ levelId }) => levelId);
  const isUserAtMaxProficiency = levels.length > 0 && current === Math.max(...levels);
  const isButtonLocked = !skill.skillAssessmentDetails?.allowSelfEnrollment;
  const say = (
    { title, subTitle, button }: { title: string; subTitle: string; button: string },
    progressPercentage: number | null,
  ) => ({
    title,
    description: subTitle,
    buttonText: button,
    isButtonLocked,
    progressPercentage,
    isUserAtMaxProficiency,
  });

  if (current === null) {
    return isAdaptiveAssessmentEnabled(skill.enrollmentType) ? say(banner.initial, null) : null;
  }
  const completed = skill.learningMinutes?.completed ?? 0;
  const target = skill.learningMinutes?.target ?? null;
  const percentage = (completed / (target || 1)) * 100;
  if (target !== null && completed <= target * 0.5) return say(banner.startLearning, percentage);
  if (target !== null && completed < target) return say(banner.halfWay, percentage);
  if (!isUserAtMaxProficiency) return say(banner.mileStoreReached, 100);
  const { title, subTitle } = banner.expert;
  return { ...say({ title: `🎉 ${title}`, subTitle, button: '' }, 100), isButtonLocked: false };
}

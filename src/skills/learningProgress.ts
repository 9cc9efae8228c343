import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import type { ScaleLevel } from './getProficiencyLevel';
import { SkillEnrollmentTypes } from './SkillEnrollmentTypes';

/** A skill as one learner stands in it. */
export interface SkillLearnerDetails {
  skillName: string;
  description: string;
  imageUrl?: string;
  programCategoryName?: string;
  /** One of `SkillEnrollmentTypes`. */
  enrollmentType?: number | null;
  /** In the product's own library; none or 0 for a skill of the organisation's own. */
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
  /** The learner may not start the assessment. */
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

/** How far the learner has come, and what to do next; null when there is nothing to say yet. */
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

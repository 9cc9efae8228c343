import { isAdaptiveAssessmentEnabled } from '../learningProgress';
import type { ProficiencySkill } from './requests';

export type AssessmentAction = 'completed' | 'notConfigured' | 'retake' | 'take';

/** What the assessment button on a skill's card does; null for no button. */
export function getAssessmentAction(skill: ProficiencySkill): AssessmentAction | null {
  const { skillAssessmentDetails: details, korvalSkillId, enrollmentType, currentProficiencyLevel } = skill;
  if (!details?.allowSelfEnrollment && details?.assessmentId !== 0) return 'completed';
  const isOfLibrary = korvalSkillId !== null && korvalSkillId !== 0;
  if (!isOfLibrary || !isAdaptiveAssessmentEnabled(enrollmentType)) return null;
  if (!details.allowSelfEnrollment) return 'notConfigured';
  return currentProficiencyLevel === null ? 'take' : 'retake';
}

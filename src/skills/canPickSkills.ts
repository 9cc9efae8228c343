import { AppHelper } from '../core/AppHelper';

/** Whether learners may choose skills for themselves. */
export const canPickSkills = (): boolean =>
  AppHelper.isExploreAvailable() &&
  Boolean(AppHelper.getAppUser()?.isSelfServiceEnabled()) &&
  AppHelper.isSkillLevelEnrollmentAvailable();

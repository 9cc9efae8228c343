import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';

export interface SkillCounts {
  pushedSkillCount: number;
  pulledSkillCount: number;
  contentFolder: number;
}

export const noSkills: SkillCounts = { pushedSkillCount: 0, pulledSkillCount: 0, contentFolder: 0 };

/** Counts the scored skills by who chose them, and the entries that are folders instead of skills. */
export function countSkills(skills: readonly Record<string, any>[]): SkillCounts {
  const categories = Object.values(ApplicationSettingsHelper.skillScoreConfiguration?.skillCategoryIds ?? {});
  const scored = skills.filter(
    ({ programCategoryId, korvalSkillId }) =>
      categories.includes(programCategoryId) && korvalSkillId !== null && korvalSkillId !== undefined,
  );
  const own = scored.filter(({ isSelfEnrolled }) => isSelfEnrolled).length;
  return {
    pushedSkillCount: scored.length - own,
    pulledSkillCount: own,
    contentFolder: skills.filter(({ isSkill }) => isSkill === false).length,
  };
}

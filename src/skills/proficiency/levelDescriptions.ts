import { getProficiencyLevel } from '../getProficiencyLevel';
import type { ProficiencyDescription } from './LevelPathRow';
import type { SkillDetails } from './requests';

/** From the highest level down to level 0, which the server leaves out. */
export function describeLevels(skill: SkillDetails): ProficiencyDescription[] {
  const hasOwnScale = Boolean(skill.proficiencyScaleLevels?.length);
  const levels = (skill.proficiencyDescriptions ?? []).map(({ levelId, level, description }) => ({
    levelId,
    label: (hasOwnScale && levelId !== 0 ? level : getProficiencyLevel(levelId)) ?? '',
    description,
  }));
  return [{ levelId: 0, label: getProficiencyLevel(0) ?? '', description: '' }, ...levels].reverse();
}

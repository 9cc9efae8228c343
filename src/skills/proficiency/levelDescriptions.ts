import { getProficiencyLevel } from '../../models/getProficiencyLevel';
import { plainText } from '../../ui/html/plainText';
import type { ProficiencyDescription } from './LevelPathRow';
import type { SkillDetails } from './requests';

/** The levels from the highest down to 0. Level 0 is added here, because the server leaves it out. */
export function describeLevels(skill: SkillDetails): ProficiencyDescription[] {
  const hasOwnScale = Boolean(skill.proficiencyScaleLevels?.length);
  const levels = (skill.proficiencyDescriptions ?? []).map(({ levelId, level, description }) => ({
    levelId,
    label: (hasOwnScale && levelId !== 0 ? level : getProficiencyLevel(levelId)) ?? '',
    description: plainText(description),
  }));
  return [{ levelId: 0, label: getProficiencyLevel(0) ?? '', description: '' }, ...levels].reverse();
}

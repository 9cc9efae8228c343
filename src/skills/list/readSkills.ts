import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { Skill, type SkillRecord } from '../../models/Skill';

/** The lists also hold entries of other kinds. */
export type ListedSkill = SkillRecord & { isSkill?: boolean };

export interface SkillChoice {
  /** Only the skills that learners chose themselves, or only the others. */
  isSelfEnrolled?: boolean;
  /** Skills that have a to-do widget of their own. */
  customTodoSkills?: number[];
}

interface SkillScore {
  skillId: number;
}

function isListed(entry: ListedSkill, { isSelfEnrolled, customTodoSkills }: SkillChoice): boolean {
  const isOfLibrary = Number(entry.korvalSkillId) > 0;
  return (
    entry.isSkill === false &&
    !(isOfLibrary && ApplicationSettingsHelper.shouldExcludeKorvalSkills) &&
    (typeof isSelfEnrolled !== 'boolean' || entry.isSelfEnrolled === isSelfEnrolled) &&
    !customTodoSkills?.includes(entry.skillId ?? 0)
  );
}

const nameOf = ({ name }: Skill) => name.toLowerCase();

/** The skills to show, by name. Without any scores they keep those that the reply gave them. */
export function readSkills(entries: ListedSkill[], choice: SkillChoice, scores: SkillScore[]): Skill[] {
  const byId = new Map(scores.map((score) => [score.skillId, score]));
  return entries
    .filter((entry) => isListed(entry, choice))
    .map((entry) => new Skill(byId.size > 0 ? { ...entry, scores: byId.get(entry.skillId ?? 0) } : entry))
    .sort((first, second) => nameOf(first).localeCompare(nameOf(second)));
}

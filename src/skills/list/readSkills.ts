import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { Skill, type SkillRecord } from '../../models/Skill';

/** An entry of the server's list. Only those with `isSkill: false` are shown. */
export type ListedSkill = SkillRecord & { isSkill?: boolean };

export interface SkillChoice {
  /** True for skills that learners chose themselves, false for the others; undefined for both. */
  isSelfEnrolled?: boolean;
  /** Ids of skills that have a widget of their own, and so are left out here. */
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

/** The skills to show, sorted by name. `scores` replace those in the reply, unless there are none at all. */
export function readSkills(entries: ListedSkill[], choice: SkillChoice, scores: SkillScore[]): Skill[] {
  const byId = new Map(scores.map((score) => [score.skillId, score]));
  return entries
    .filter((entry) => isListed(entry, choice))
    .map((entry) => new Skill(byId.size > 0 ? { ...entry, scores: byId.get(entry.skillId ?? 0) } : entry))
    .sort((first, second) => nameOf(first).localeCompare(nameOf(second)));
}

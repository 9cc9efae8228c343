import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { logFailure } from '../../models/logFailure';
import { Skill, type SkillRecord } from '../../models/Skill';
import { type GrowthProgress, getBulkSkillProgress } from '../skillRequests';

const MAX_IN_STRIP = 10;

const nameOf = ({ name }: SkillRecord) => (name ?? '').toLowerCase();

const byName = (first: SkillRecord, second: SkillRecord) =>
  Number(nameOf(first) > nameOf(second)) - Number(nameOf(first) < nameOf(second));

/** The first skills by name. Among these, the pinned ones come first. */
export function chooseForStrip(skills: SkillRecord[]): SkillRecord[] {
  const first = [...skills].reverse().sort(byName).slice(0, MAX_IN_STRIP).filter(nameOf);
  const isPinned = ({ isSkillPinned }: SkillRecord) => isSkillPinned === true;
  return [...first.filter(isPinned), ...first.filter((skill) => !isPinned(skill))];
}

/** Adds the scores, which replace those in the skill records. */
export function withScores(
  skills: SkillRecord[],
  scores: { skillId: number; skillScore: number }[],
): SkillRecord[] {
  const byId = new Map(scores.map(({ skillId, skillScore }) => [skillId, skillScore]));
  return skills.map((skill) => ({
    ...new Skill({
      ...skill,
      currentSkillScore: byId.get(skill.skillId ?? 0) ?? skill.currentSkillScore,
    }),
  }));
}

/** Adds the learner's progress, if the organisation tracks it. The skills also work without it. */
export async function withProgress(skills: SkillRecord[]): Promise<SkillRecord[]> {
  if (!ApplicationSettingsHelper.isLXPGrowthEnabled || skills.length === 0) return skills;
  let progress: GrowthProgress[];
  try {
    progress = await getBulkSkillProgress(skills.map(({ skillId }) => skillId ?? 0));
  } catch (failure) {
    logFailure('MySkillsListView', failure);
    return skills;
  }
  const byId = new Map(progress.map((one) => [one.skillId, one]));
  return skills.map((skill) => ({ ...skill, progress: byId.get(skill.skillId ?? 0) ?? {} }));
}

export const changeSkill = (skills: SkillRecord[], skillId: number, changes: Partial<SkillRecord>) =>
  skills.map((skill) => (skill.skillId === skillId ? { ...skill, ...changes } : skill));

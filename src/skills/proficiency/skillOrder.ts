import type { ProficiencySkill } from './requests';

const MAX_IN_STRIP = 10;

/** The first skills in the organisation's order. Of two in the same place, the later one comes first. */
export const chooseForStrip = (skills: ProficiencySkill[]): ProficiencySkill[] =>
  [...skills]
    .reverse()
    .sort((first, second) => (first.skillDisplayOrder ?? 0) - (second.skillDisplayOrder ?? 0))
    .slice(0, MAX_IN_STRIP);

const nameOf = ({ skillName }: ProficiencySkill) => (skillName ?? '').toLowerCase();
const isRecommended = ({ isAIRecommendedSkill }: ProficiencySkill) => Number(isAIRecommendedSkill === true);

/** Sorts recommended skills first, then by name. */
export const byRecommendation = (first: ProficiencySkill, second: ProficiencySkill): number =>
  isRecommended(second) - isRecommended(first) ||
  Number(nameOf(first) > nameOf(second)) - Number(nameOf(first) < nameOf(second));

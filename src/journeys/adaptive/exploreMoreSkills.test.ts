import { expect, it } from 'vitest';
import type { JourneySkill } from '../requests';
import { categoryWithMatch, findSkills, groupSkills, type SkillSort } from './exploreMoreSkills';

const skill = (name: string, programCategoryId: number, remainingLearningHours: number, target = 5) =>
  ({ name, programCategoryId, remainingLearningHours, targetLearningHours: target }) as JourneySkill;
const sort: SkillSort = { sortBy: 'remainingLearningHours', order: 'desc' };

it('shows skills by category, finds them by name and goes to where they are', () => {
  const categories = groupSkills([
    skill('Rotor', 7, 1),
    skill('Knots', 3, 1),
    skill('Done', 1, 0, 0),
    skill('Rope', 3, 4),
    skill('Ropeway', 3, 4),
  ]);
  expect(categories.map(({ programCategoryId }) => programCategoryId)).toEqual([3, 7]);
  const [first] = categories;
  expect(findSkills(first.skills, '', sort).map(({ name }) => name)).toEqual(['Rope', 'Ropeway', 'Knots']);
  expect(findSkills(first.skills, ' KNOT', sort).map(({ name }) => name)).toEqual(['Knots']);
  expect(['ro', 'rope', 'nowhere'].map((text) => categoryWithMatch(categories, text, sort, 3))).toEqual([
    7, 3, 3,
  ]);
});

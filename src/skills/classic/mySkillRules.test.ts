import { expect, it } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { ApplicationSettingId } from '../../core/settings/ids';
import type { SkillRecord } from '../../models/Skill';
import { chooseForStrip, withProgress, withScores } from './mySkillRules';

const server = fakeServer({
  lxpSkillServiceAPIUrl: 'https://skills.test/',
  skillLearningServiceAPIUrl: 'https://learning.test/',
});
const named = (name: string, more: SkillRecord = {}): SkillRecord => ({ name, ...more });
const names = (skills: SkillRecord[]) => skills.map(({ name }) => name).join(' ');

it('picks the first ten skills by name for the row, and puts the pinned ones first', () => {
  const letters = 'l K j i h g f e d c b a'.split(' ').map((name) => named(name));
  const skills = letters.map((skill) => ({ ...skill, isSkillPinned: 'cfl'.includes(skill.name ?? '') }));
  expect(names(chooseForStrip(skills))).toBe('c f a b d e g h i j');
});

it('prefers a score from the separate list of scores to the one in the skill', () => {
  const skills = [
    { skillId: 1, currentSkillScore: 5 },
    { skillId: 2, currentSkillScore: 6 },
    { skillId: 3, currentSkillScore: -1 },
  ];
  const scored = withScores(skills, [{ skillId: 1, skillScore: 0 }]);
  expect(scored.map(({ currentSkillScore }) => currentSkillScore)).toEqual([0, 6, null]);
});

it('shows skills without their progress if it cannot be loaded', async () => {
  signInWith({ [ApplicationSettingId.SYSTEM_CONFIGURATION]: { clientProducts: ['lxpgrowth'] } });
  const skills = [{ skillId: 1 }, { skillId: 2 }];
  server.answer('skill-progress/bulk', [{ skillId: 2, progressPercentage: 40 }]);
  expect(await withProgress(skills)).toEqual([
    { skillId: 1, progress: {} },
    { skillId: 2, progress: { skillId: 2, progressPercentage: 40 } },
  ]);
  server.refuse('skill-progress/bulk');
  expect(await withProgress(skills)).toEqual(skills);
});

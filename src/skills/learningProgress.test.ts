import { beforeEach, expect, it } from 'vitest';
import { signInWith } from '../../test/signInWith';
import { ApplicationSettingId } from '../core/settings/ids';
import { getProficiencyLevel } from '../models/getProficiencyLevel';
import { getLearningProgressDetails, type SkillLearnerDetails } from './learningProgress';

const signInTo = (product: string) =>
  signInWith({ [ApplicationSettingId.SYSTEM_CONFIGURATION]: { clientProducts: [product] } });
beforeEach(() => signInTo('lxpessentials'));

const scale = [1, 2, 3, 4, 5].map((levelId) => ({ levelId, levelName: `Step ${levelId}` }));

it.each<[number | null, typeof scale | undefined, string | undefined]>([
  [3, scale, 'Step 3'],
  [3, [], undefined],
  [0, scale, 'Unskilled'],
  [3, undefined, 'Intermediate'],
  [6, undefined, '-'],
  [null, scale, '-'],
])('calls level %j on the scale %j: %s', (levelId, levels, name) => {
  expect(getProficiencyLevel(levelId, levels)).toBe(name);
});

const skill = (current: number | null, completed: number | null, target: number | null = 600) =>
  ({
    proficiency: { current },
    learningMinutes: { completed, target },
    proficiencyScaleLevels: scale,
    skillAssessmentDetails: { allowSelfEnrollment: false },
  }) as SkillLearnerDetails;

it.each<[string, SkillLearnerDetails, string, number | null, boolean]>([
  ['nothing learned', skill(2, null), 'Keep building this skill', 0, true],
  ['half of it', skill(2, 300), 'Keep building this skill', 50, true],
  ['more than half', skill(2, 450), 'More than halfway there', 75, true],
  ['all of it', skill(2, 700), 'Learning target reached', 100, true],
  ['no target', skill(2, 0, null), 'Learning target reached', 100, true],
  ['the highest level', skill(5, 600), '🎉 You’re an expert', 100, false],
  ['the highest level with more to learn', skill(5, 60), 'Keep building this skill', 10, true],
  ['no level yet', skill(null, 0), 'Find your level', null, true],
])(
  'with %s, shows the matching title, progress and button',
  (_, details, title, progressPercentage, isButtonLocked) => {
    expect(getLearningProgressDetails(details)).toMatchObject({ title, progressPercentage, isButtonLocked });
  },
);

it('shows nothing before the first assessment if the skill has no assessments', () => {
  signInTo('lxpgrowth');
  expect(getLearningProgressDetails(skill(null, 0))).toBeNull();
});

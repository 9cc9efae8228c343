import { expect, it } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { getLearningProgressDetails } from '../learningProgress';
import { getSkillDetailsBySkillId } from './requests';

const server = fakeServer({ lxpSkillServiceAPIUrl: 'https://skills.test/' });

it('reads levels and minutes as numbers, also if the server sends them as text', async () => {
  signInWith({});
  server.answer('learner/details', {
    proficiency: { current: '10', target: null },
    proficiencyScaleLevels: [{ levelId: '9' }, { levelId: '10' }],
    learningMinutes: { completed: '90', target: '120' },
  });
  expect(getLearningProgressDetails((await getSkillDetailsBySkillId(5))!)).toMatchObject({
    title: 'More than halfway there',
    isUserAtMaxProficiency: true,
  });
});

import { beforeEach, expect, it } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { findLaunchedActivity } from './findLaunchedActivity';

const server = fakeServer();
beforeEach(() => signInWith({}, { allowOffline: () => false }));

const said = {
  moduleId: 3,
  activityData: { activityId: 31, activityTypeName: 'Prize', name: 'Call this number' },
};
const quiz = { activityId: 31, activityType: 4, name: 'First aid' };

it.each([
  ['an activity by the server’s name', { moduleId: 3, activities: [quiz] }, 'First aid'],
  ['one whose id is a text', { moduleId: 3, activities: [{ ...quiz, activityId: '31' }] }, 'First aid'],
  [
    'a module that something else keeps from the learner',
    { errorCode: 2, moduleData: { name: 'Safety' } },
    'Safety',
  ],
  ['nothing that the module does not hold', { moduleId: 3, activities: [] }, undefined],
])('offers %s', async (_, reply, name) => {
  server.answer('getModuleWithActivitiesForLearner/3', reply);
  expect((await findLaunchedActivity(said))?.name).toBe(name);
});

it('offers no activity that the server refuses', async () => {
  server.refuse('getModuleWithActivitiesForLearner/3', 403);
  expect(await findLaunchedActivity(said)).toBeNull();
  expect(server.sent).toHaveLength(1);
});

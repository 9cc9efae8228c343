import { expect, it } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { signInWith } from '../../test/signInWith';
import {
  fetchJourneyShareUrl,
  getJourneys,
  getLearningItems,
  getScoreCardDetails,
  leaveJourney,
} from './requests';

const server = fakeServer({
  skillLearningServiceAPIUrl: 'https://skills.test/',
  frontlineenablementMicroServiceAPIUrl: 'https://frontline.test',
});

it('rejects where there should have been an answer', async () => {
  server.answer('api/journeys', '[{"journeyId":4},{"journeyId":5,"journeyType":2}]');
  expect((await getJourneys()).map(({ journeyType }) => journeyType)).toEqual([1, 2]);
  server.answer('api/journeys', null);
  await expect(getJourneys()).rejects.toMatchObject({ statusText: 'The reply is empty' });
  server.answer('scorecards', []);
  expect(await getScoreCardDetails(4)).toEqual({});
  server.refuse('getSharableLinkForJourney', 404);
  await expect(fetchJourneyShareUrl(4)).rejects.toBe(404);
});

it('keeps what a link names within its place in the address', async () => {
  server.answer('', { journeyId: 4 });
  await getLearningItems('4/../../x?y');
  expect(server.sent.at(-1)?.path).toContain('api/journeys/4%2F..%2F..%2Fx%3Fy/learningItems');
});

it('leaves a journey also when the reply of an earlier try got lost', async () => {
  signInWith({}, { userId: 7 });
  server.refuse('unAssignJourneyToUser', 403);
  server.answer('learningItems', { journeyId: 4, enrollmentType: 2 });
  await expect(leaveJourney(4)).rejects.toMatchObject({ status: 403 });
  server.answer('learningItems', { journeyId: 4, enrollmentType: 0 });
  await leaveJourney(4);
});

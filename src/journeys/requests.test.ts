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

it('rejects an empty reply where the app needs data', async () => {
  server.answer('api/journeys', '[{"journeyId":4},{"journeyId":5,"journeyType":2}]');
  expect((await getJourneys()).map(({ journeyType }) => journeyType)).toEqual([1, 2]);
  server.answer('api/journeys', null);
  await expect(getJourneys()).rejects.toMatchObject({ statusText: 'The reply is empty' });
  server.answer('scorecards', []);
  expect(await getScoreCardDetails(4)).toEqual({});
  server.refuse('getSharableLinkForJourney', 404);
  await expect(fetchJourneyShareUrl(4)).rejects.toBe(404);
});

it('encodes a journey id from a link, which therefore cannot change the request’s path', async () => {
  server.answer('', { journeyId: 4 });
  await getLearningItems('4/../../x?y');
  expect(server.sent.at(-1)?.path).toContain('api/journeys/4%2F..%2F..%2Fx%3Fy/learningItems');
});

it('ignores a refusal to leave a journey when the learner is out of it already', async () => {
  signInWith({}, { userId: 7 });
  server.refuse('unAssignJourneyToUser', 403);
  server.answer('learningItems', { journeyId: 4, enrollmentType: 2 });
  await expect(leaveJourney(4)).rejects.toMatchObject({ status: 403 });
  server.answer('learningItems', { journeyId: 4, enrollmentType: 0 });
  await leaveJourney(4);
});

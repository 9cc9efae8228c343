import { beforeEach, expect, it } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { acceptCoaching } from './acceptCoaching';
import { loadCoachingDetail } from './loadCoachingDetail';

const server = fakeServer({ coachingMicroServiceAPIUrl: 'https://coaching.test/' });
const coaching = {
  coachingId: 5,
  session: { isCoachingAccepted: false },
  skillMapping: [
    { skillId: 1, skillName: 'Ropes', coachingSkillClassification: 'opportunity' },
    { skillId: 2, skillName: 'Blades', coachingSkillClassification: 'strength' },
  ],
  moduleMapping: [
    { skillId: 1, moduleId: 11 },
    { skillId: 1, moduleId: 12 },
    { skillId: 2, moduleId: 13 },
  ],
};

beforeEach(() => {
  signInWith({}, { userId: 7 });
  server.answer('', true);
  server.answer('safesearch', [
    { moduleId: 11, moduleType: 1, isEnrolledAlready: true },
    { moduleId: 12, moduleType: 4, isEnrolledAlready: false, batchInfo: { batchId: 3 } },
    { moduleId: 13, moduleType: 1 },
  ]);
  server.answer('api/coaching', ({ method, body }) => (method === 'GET' ? coaching : body));
});

const accept = async (resetModuleProgress: boolean) => {
  const detail = await loadCoachingDetail(5);
  server.sent = [];
  await acceptCoaching(detail, { coachingId: 5, coachUserId: 2, coacheeUserId: 7, resetModuleProgress });
};
const deeds = () =>
  server.sent
    .filter(({ path }) => path.startsWith('api/module'))
    .map(({ path, body }) => [path.split('/').at(-1), body.moduleId, body.batchId])
    .sort();

it.each([
  [
    true,
    [
      ['enrollMyReporteesToClassRoomModule', 12, 3],
      ['resetUsersModuleProgress', 11, undefined],
      ['resetUsersModuleProgress', 12, undefined],
    ],
  ],
  [
    false,
    [
      ['enrollMyReporteesToClassRoomModule', 12, 3],
      ['publishToReportees', 11, undefined],
    ],
  ],
])('enrols the learner in the modules for an opportunity; resets them: %s', async (isReset, expected) => {
  await accept(isReset);
  expect(deeds()).toEqual(expected);
  expect(server.sent.at(-1)).toMatchObject({
    method: 'PUT',
    body: { session: { isCoachingAccepted: true } },
  });
});

it('keeps what was learned since the coaching was accepted on another device', async () => {
  const detail = await loadCoachingDetail(5);
  server.answer('api/coaching', { ...coaching, session: { isCoachingAccepted: true } });
  server.sent = [];
  const session = { coachingId: 5, coachUserId: 2, coacheeUserId: 7, resetModuleProgress: true };
  expect(await acceptCoaching(detail, session)).toMatchObject({ session: { isCoachingAccepted: true } });
  expect(server.lines()).toEqual(['GET api/coaching?coachingId=5']);
});

it('keeps what the coach saves while the learner joins the modules', async () => {
  server.answer('enrollMyReportees', () => {
    const session = { isCoachingAccepted: false, coachingTextFeedback: 'New' };
    server.answer('api/coaching', ({ method, body }) => (method === 'GET' ? { ...coaching, session } : body));
    return true;
  });
  await accept(false);
  expect(server.sent.at(-1)).toMatchObject({
    method: 'PUT',
    body: { session: { isCoachingAccepted: true, coachingTextFeedback: 'New' } },
  });
});

it('accepts nothing that the learner has not read', async () => {
  const detail = await loadCoachingDetail(5);
  const session = { isCoachingAccepted: false, coachingTextFeedback: 'New' };
  server.answer('api/coaching', { ...coaching, session });
  server.sent = [];
  await expect(acceptCoaching(detail, { coachingId: 5, coachUserId: 2, coacheeUserId: 7 })).rejects.toThrow();
  expect(server.lines()).toEqual(['GET api/coaching?coachingId=5']);
});

it('does not accept the coaching when the learner cannot join one of its modules', async () => {
  server.refuse('enrollMyReportees');
  await expect(accept(false)).rejects.toBeDefined();
  expect(server.lines()).not.toContain('PUT api/coaching');
});

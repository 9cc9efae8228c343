import { beforeEach, expect, it } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import type { CoachingRecord } from '../../CoachingAPIHelper';
import type { CoachingState } from './CoachingReducer';
import { loadCoaching } from './loadCoaching';
import { sendCoaching } from './sendCoaching';

const server = fakeServer({
  coachingMicroServiceAPIUrl: 'https://coaching.test/',
  metricsMicroServiceAPIUrl: 'https://metrics.test/',
});
const module = (moduleId: number) => ({ moduleId, name: `Module ${moduleId}`, moduleType: 1, skillId: 40 });
const byHand = { coachingId: 5, skillId: 40, metricId: null };

beforeEach(() => {
  signInWith({}, { userId: 2 });
  server.answer('', true);
  server.answer('coachingsets/modules', [21]);
  server.answer('api/module?', ({ path }) =>
    [20, 21, 22].filter((id) => path.includes(`=${id}`)).map(module),
  );
});

const question = (coachingId: number) => ({
  coachingId,
  metricIds: [3],
  mappingId: 9,
  learnerId: 7,
  isNewSearchEnabled: false,
});

const stateWith = (more: object) =>
  ({
    strength: 'Calm',
    opportunity: 'Reports',
    feedback: 'Well done',
    attachmentFiles: [],
    coachingData: { coachingId: 0, coachUserId: 2, coacheeUserId: 7 },
    resetModuleProgress: true,
    activeCoachingTypeIndex: 1,
    trainerAddedCoachingSets: [],
    ...more,
  }) as unknown as CoachingState;

it('creates no second coaching when sending is tried again', async () => {
  const loaded = await loadCoaching(question(0));
  let state = stateWith({});
  const send = () =>
    sendCoaching({
      state,
      loaded,
      newest: null,
      learnerId: 7,
      metricIds: [3],
      onCreated: (coachingData) => {
        state = { ...state, coachingData };
      },
    });
  server.answer('api/coaching', ({ method, body }) =>
    method === 'POST' ? { coachingId: 5, session: body } : null,
  );
  await expect(send()).rejects.toMatchObject({ statusText: 'The reply is empty' });

  state = { ...state, feedback: 'Well done, all of you' };
  server.answer('api/coaching', ({ body }) => body);
  await send();
  const writes = server.sent.filter(
    ({ method, path }) => method !== 'GET' && path.startsWith('api/coaching'),
  );
  expect(writes.map(({ method }) => method)).toEqual(['POST', 'PUT', 'PUT']);
  expect(writes[2].body).toMatchObject({
    coachingId: 5,
    session: { coachingId: 5, coacheeUserId: 7, coachingTextFeedback: 'Well done, all of you' },
    moduleMapping: [{ coachingId: 5, moduleId: 21, metricId: 3 }],
  });
  expect(server.bodyOf('updateMetricAction')).toMatchObject({ metricId: [3], userId: 7, actionRecordId: 5 });
});

const minutesAgo = (minutes: number) => new Date(Date.now() - minutes * 60_000).toISOString();
it.each([
  ['what it has created', [{ coachingId: 31, coachingDate: minutesAgo(0) }], 31],
  ['an older one that reads the same', [{ coachingId: 32, coachingDate: minutesAgo(30) }], 40],
  ['nothing at all', null, 40],
  [
    'another one that is complete',
    [{ coachingId: 33, coachingDate: minutesAgo(0), skillMapping: [{ skillId: 40 }] }],
    40,
  ],
])('creates no coaching twice after a lost reply; the server has %s', async (_, found, expected) => {
  const loaded = await loadCoaching(question(0));
  const send = (feedback: string) =>
    sendCoaching({
      state: stateWith({ feedback }),
      loaded,
      newest: null,
      learnerId: 7,
      metricIds: [3],
      onCreated: () => {},
    });
  server.isOffline = true;
  await expect(send('Well done')).rejects.toMatchObject({ status: 0 });
  server.isOffline = false;
  const session = server.bodyOf('api/coaching');
  server.answer('api/coaching', ({ method, body }) =>
    method === 'POST' ? { coachingId: 40, session: body } : body,
  );
  server.answer('api/coaching?coachingId', { ...found?.[0], session });
  server.answer(
    'api/coaching/getAll',
    found?.map((one) => ({ ...session, ...one })),
  );
  await send('Well done, all of you');
  expect(server.bodyOf('api/coaching')).toMatchObject({
    coachingId: expected,
    session: { coachingTextFeedback: 'Well done, all of you' },
  });
});

it('changes only those parts of a saved coaching that were changed in the form', async () => {
  const attachment = (name: string) => ({
    coachingId: 5,
    attachmentUrl: `https://files.test/${name}`,
    consumableUrl: `https://files.test/${name}?until=noon`,
  });
  const saved = {
    coachingId: 5,
    session: {
      coachingId: 5,
      coachUserId: 2,
      coacheeUserId: 7,
      coachingDate: '2026-01-01',
      coachingReasonId: 4,
    },
    // The coach removes module 20; module 30 can't be shown; module 21 belongs to a metric.
    moduleMapping: [
      { ...byHand, moduleId: 20 },
      { ...byHand, moduleId: 22 },
      { ...byHand, moduleId: 30 },
      { coachingId: 5, moduleId: 21, skillId: null, metricId: 3 },
    ],
    skillMapping: [{ coachingId: 5, skillId: 40, coachingSkillClassification: 'strength' }],
    attachments: [
      { coachingId: 5, attachmentUrl: 'vs:vid-1' },
      attachment('kept'),
      attachment('removed'),
      attachment('removedElsewhere'),
    ],
  };
  server.answer('api/coaching', ({ method, body }) => (method === 'GET' ? saved : body));
  const loaded = await loadCoaching(question(5));
  const file = (name: string) => ({ url: `https://files.test/${name}` });
  const state = stateWith({
    coachingData: saved as unknown as CoachingRecord,
    trainerAddedCoachingSets: loaded.trainerAddedCoachingSets.slice(1),
    attachmentFiles: [file('kept'), file('removedElsewhere'), file('added')],
  });
  // In the meantime, the learner has accepted the coaching, and the coach's other device has saved changes.
  const [hidden, kept, removed] = saved.attachments;
  const enrolled = saved.moduleMapping.map((entry) => ({ ...entry, hasEnrolled: true }));
  const newest = {
    ...saved,
    session: { ...saved.session, coachingReasonId: 6 },
    moduleMapping: [...enrolled, { ...byHand, moduleId: 31 }],
    attachments: [hidden, kept, removed, attachment('addedElsewhere')],
  };
  await sendCoaching({ state, loaded, newest, learnerId: 7, metricIds: [3], onCreated: () => {} });
  const { session, moduleMapping, attachments, skillMapping } = server.bodyOf('api/coaching');
  expect(session).toMatchObject({
    coachingDate: '2026-01-01',
    coachingReasonId: 6,
    coachingTextFeedback: 'Well done',
    isCoachingAccepted: false,
  });
  expect(moduleMapping).toEqual(newest.moduleMapping.slice(1));
  expect(skillMapping).toEqual(saved.skillMapping);
  expect(attachments.map((one: { attachmentUrl: string }) => one.attachmentUrl)).toEqual([
    'vs:vid-1',
    ...['kept', 'addedElsewhere', 'added'].map((name) => file(name).url),
  ]);
});

it.each([
  ['coachingsets/modules', 400, { moduleMapping: [], primaryCoachingSets: [] }],
  ['coachingsets/modules', 200, { moduleMapping: [], primaryCoachingSets: [] }],
  ['api/module?', 500, { moduleMapping: [{ moduleId: 21 }], primaryCoachingSets: [] }],
  ['coachingsets/modules', 503, null],
  ['api/module?', 502, null],
])('does without a metric’s modules if refused: %s answers %i: %o', async (part, status, expected) => {
  server.refuse(part, status, { status: false });
  const loaded = await loadCoaching(question(0)).catch(() => null);
  if (expected) expect(loaded).toMatchObject(expected);
  else expect(loaded).toBeNull();
});

it('shows no form while a part of the saved coaching could not be loaded', async () => {
  server.answer('api/coaching', { session: {}, moduleMapping: [{ ...byHand, moduleId: 20 }] });
  server.refuse('api/module?');
  await expect(loadCoaching(question(5))).rejects.toBeDefined();
});

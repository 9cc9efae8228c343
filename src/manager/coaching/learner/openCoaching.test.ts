import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { thisMoment } from '../../../core/dates/measuredTime';
import { AppEvents } from '../../../core/events/AppEvents';
import { hasJustEnrolled } from '../../../modules/ownEnrolments';
import { mayPrecedeReset } from '../../../player/moduleResets';
import { CoachingModuleProgress } from './coachingProgress';
import { fetchCoachings } from './fetchCoachings';
import { forgetReset, openCoaching, rememberCompletedModule } from './openCoaching';

const server = fakeServer({ coachingMicroServiceAPIUrl: 'https://coaching.test/' });
const fetchCoachingList = vi.fn();
beforeEach(() => {
  signInWith({}, { userId: 7 });
  fetchCoachingList.mockReset();
  server.answer('', true);
});

const modules = (...levels: number[]) =>
  levels.map((completionPercentage, index) => ({
    moduleId: index + 1,
    moduleType: 1,
    completionPercentage,
    isComplete: completionPercentage === 100,
    isEnrolledAlready: index > 0,
  }));

function hold(session: object, infos: object[], store = (body: object): object => body) {
  server.answer('api/coaching', ({ method, body }) =>
    method === 'GET'
      ? { coachingId: 3, session, moduleMapping: infos.map((_, index) => ({ moduleId: index + 1 })) }
      : store(body),
  );
  server.answer('api/module?', infos);
  server.answer('getModulesDescription', []);
}

const open = (more = {}) =>
  openCoaching({
    coachingData: { coachingId: 3, coachUserId: 2, coacheeUserId: 7 },
    isFromCoachingHistory: false,
    isInFront: true,
    coachingStatus: CoachingModuleProgress.NOT_STARTED,
    fetchCoachingList,
    ...more,
  });
const stored = () =>
  server.sent
    .filter(({ method }) => method === 'PUT')
    .map(({ body }) => [body.session.isCoachingAccepted, body.session.isCompleted]);
const resets = () => server.lines().filter((line) => line.includes('resetUsersModuleProgress')).length;

it.each([
  ['the first opening', { isCoachingAccepted: false }, [0, 50], { resets: 2, stored: [[true, false]] }],
  [
    'one whose coach keeps what was learned',
    { isCoachingAccepted: false, resetModuleProgress: false },
    [0, 50],
    { resets: 0, stored: [[true, false]] },
  ],
  ['a later opening', { isCoachingAccepted: true }, [20, 50], { resets: 0, stored: [] }],
  ['the last module done', { isCoachingAccepted: true }, [100, 100], { resets: 0, stored: [[true, true]] }],
  ['one without modules', { isCoachingAccepted: false }, [], { resets: 0, stored: [[true, true]] }],
  ['a completed one', { isCoachingAccepted: true, isCompleted: true }, [100], { resets: 0, stored: [] }],
])('resets modules and saves progress as needed for %s', async (_, session, levels, expected) => {
  hold(session, modules(...levels));
  await open();
  await vi.waitFor(() => expect({ resets: resets(), stored: stored() }).toEqual(expected));
});

const record = (texts = {}, more = {}) => ({
  coachingId: 3,
  session: { isCoachingAccepted: false, coachingStrength: 'Calm', ...texts },
  moduleMapping: [{ moduleId: 1 }],
  attachments: [{ attachmentUrl: 'plan.pdf', consumableUrl: 'plan.pdf?signed=1' }],
  ...more,
});
/** Answers each request for the coaching with the next of these, and the last one from then on. */
function read(...answers: unknown[]) {
  server.answer('api/coaching', ({ method, body }) =>
    method === 'PUT' ? body : ((answers.length > 1 ? answers.shift() : answers[0]) as object),
  );
}

it.each([
  ['what the coach has saved in the meantime', record({ coachingStrength: 'Quick' }), 'Quick'],
  ['the whole coaching after an empty reply', null, 'Calm'],
  ['the whole coaching after a failure', new Response('', { status: 500 }), 'Calm'],
])('accepts %s', async (_, second, coachingStrength) => {
  hold({}, modules(0));
  read(record(), second);
  const { coaching } = await open();
  const expected = {
    ...record(),
    session: { coachingStrength, isCoachingAccepted: true, isCompleted: false },
  };
  expect(server.sent.find(({ method }) => method === 'PUT')?.body).toEqual(expected);
  expect(coaching).toEqual(expected);
});

const signedAnew = [{ attachmentUrl: 'plan.pdf?signed=2', consumableUrl: 'plan.pdf?signed=2' }];
it.each([
  ['is completed if the coach has changed nothing', {}, { attachments: signedAnew }, [[true, true]]],
  ['stays open if its text has changed', { coachingStrength: 'Quick' }, {}, []],
  ['stays open if its files have changed', {}, { attachments: [] }, []],
  ['stays open if its modules have changed', {}, { moduleMapping: [{ moduleId: 1 }, { moduleId: 2 }] }, []],
])('a learned coaching %s', async (_, texts, more, expected) => {
  hold({}, modules(100));
  const isCoachingAccepted = true;
  read(record({ isCoachingAccepted }), record({ isCoachingAccepted, ...texts }, more));
  await open();
  await vi.waitFor(() => expect(fetchCoachingList).toHaveBeenCalledTimes(1));
  expect(stored()).toEqual(expected);
});

it('completes a learned coaching that cannot be read again', async () => {
  hold({}, modules(100));
  read(record({ isCoachingAccepted: true }), new Response('', { status: 500 }));
  await open();
  await vi.waitFor(() => expect(stored()).toEqual([[true, true]]));
});

it('leaves a changed coaching open until the learner sees it, even right after they have accepted it', async () => {
  hold({}, modules(100));
  read(record({ resetModuleProgress: false }));
  await open();
  await vi.waitFor(() => expect(stored()).toHaveLength(2));
  server.sent = [];
  read(record({ coachingStrength: 'Quick' }, { moduleMapping: [{ moduleId: 1, hasEnrolled: true }] }));
  expect(await open({ isInFront: false })).toMatchObject({
    coaching: { session: { coachingStrength: 'Quick' } },
  });
  expect(stored()).toEqual([]);
  await open();
  await vi.waitFor(() => expect(stored().at(-1)).toEqual([true, true]));
  expect(resets()).toBe(0);
});

it('resets modules only once, though the server still shows the coaching as open', async () => {
  hold({ isCoachingAccepted: false }, modules(0));
  await open();
  hold({ isCoachingAccepted: false }, modules(20));
  await open();
  expect(resets()).toBe(1);
});

it('changes nothing after a late reply to a first opening, once there was another', async () => {
  const answerLate = server.hold('api/coaching');
  const first = open();
  const session = { isCoachingAccepted: false };
  hold(session, modules(0, 50));
  await open();
  const later = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 60_000);
  void answerLate({ coachingId: 3, session, moduleMapping: [{ moduleId: 1 }, { moduleId: 2 }] });
  await first.catch(() => undefined);
  later.mockRestore();
  expect({ resets: resets(), stored: stored() }).toEqual({ resets: 2, stored: [[true, false]] });
});

it('changes nothing when opened from the history, and enrols only in modules that the learner has not joined', async () => {
  hold({ isCoachingAccepted: false }, modules(0, 0));
  await open({ isFromCoachingHistory: true });
  expect(server.sent.filter(({ method }) => method === 'PUT')).toEqual([]);
  expect(server.lines().some((line) => line.includes('publishToReportees'))).toBe(false);

  await open();
  const joined = server.sent.filter(({ path }) => path.includes('publishToReportees'));
  expect(joined.map(({ body }) => body)).toEqual([{ moduleId: 1, selectedLearnerIds: [7] }]);
});

it('leaves out modules that no longer exist, and can do without descriptions', async () => {
  hold({ isCoachingAccepted: true }, modules(100, 0));
  server.answer('api/module?', modules(100));
  server.refuse('getModulesDescription');
  expect((await open()).modules.map(({ moduleId }) => moduleId)).toEqual([1]);
  await vi.waitFor(() => expect(stored().at(-1)).toEqual([true, true]));
});

it('does not open a coaching whose modules the next refresh would reset again', async () => {
  const refuse = () => new Response('{}', { status: 500 });
  hold({ isCoachingAccepted: false }, modules(0), refuse);
  await expect(open()).rejects.toMatchObject({ status: 500 });
  hold({ isCoachingAccepted: true }, modules(20), refuse);
  await expect(open()).resolves.toMatchObject({ modules: [{ moduleId: 1 }] });
});

it('remembers which modules were reset, also if another reset fails', async () => {
  hold({ isCoachingAccepted: false }, modules(100, 100, 100));
  server.answer('resetUsersModuleProgress', ({ body }) =>
    body.moduleId === 3 ? new Response('', { status: 500 }) : true,
  );
  await expect(open()).rejects.toBeDefined();
  const areReset = () => [1, 2, 3].map((moduleId) => mayPrecedeReset(moduleId, thisMoment()));
  await vi.waitFor(() => expect(areReset()).toEqual([true, true, false]));
});

it('takes no progress from before the reset for the repeated modules, until something is completed', async () => {
  const level = async () => (await open()).modules.map(({ moduleInfo }) => moduleInfo.completionPercentage);
  const wasCompleted = () => stored().some(([, isCompleted]) => isCompleted);
  forgetReset(3);
  hold({ isCoachingAccepted: false }, modules(100, 100));
  expect([await level(), await level()]).toEqual([
    [0, 0],
    [0, 0],
  ]);
  expect(wasCompleted()).toBe(false);
  forgetReset(3);
  expect(await level()).toEqual([100, 100]);
  await vi.waitFor(() => expect(wasCompleted()).toBe(true));
});

it('counts as completed with its last module, though the server still shows both as open', async () => {
  const session = { coachingId: 3, isCoachingAccepted: true, isCompleted: false };
  hold(session, modules(100, 20));
  server.answer('getAll', [session]);
  await open();
  expect(stored()).not.toContainEqual([true, true]);
  rememberCompletedModule(2);
  const { modules: listed } = await open();
  // The module stays at 20 %: the rest may be optional, and at 100 % nobody could open it from here.
  expect(listed.map(({ moduleInfo }) => moduleInfo.completionPercentage)).toEqual([100, 20]);
  await vi.waitFor(async () => expect(await fetchCoachings(7)).toEqual([{ ...session, isCompleted: true }]));
  // Otherwise, the coaching would ask for the module again the next time it is opened.
  expect((await open()).modules.map(({ moduleInfo }) => moduleInfo.isComplete)).toEqual([true, true]);
});

it('notifies the lists and the player once the learner has joined modules, and not on each refresh', async () => {
  const hears = vi.fn();
  AppEvents.bind('refreshTodo', hears);
  hold({ isCoachingAccepted: true }, modules(20));
  const settle = server.hold('publishToReportees');
  await open();
  expect(hears).not.toHaveBeenCalled();
  await settle('');
  await vi.waitFor(() => expect(hears).toHaveBeenCalledTimes(1));
  expect(hasJustEnrolled()).toBe(true);
  hold({ isCoachingAccepted: true }, [{ ...modules(20)[0], isEnrolledAlready: true }]);
  await open();
  await new Promise((resolve) => setTimeout(resolve));
  expect(hears).toHaveBeenCalledTimes(1);
  AppEvents.unbind('refreshTodo', hears);
});

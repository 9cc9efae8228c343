import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { LiveClassHelper } from '../LiveClassHelper';

const client = vi.hoisted(() => ({
  uuid: 'me',
  hear: (_: object) => {},
  addListener: vi.fn(),
  subscribe: vi.fn(),
  whenSubscribed: async () => {},
  unsubscribeAll: vi.fn(),
  stop: vi.fn(),
  publish: vi.fn(async (_: object) => {}),
  hereNow: vi.fn(),
}));
vi.mock('../../platform/channels', () => ({ createChannelClient: () => client }));

/** The channels of running sessions, with what the leader's client sends about each. */
const led = new Map<string, object>();

const server = fakeServer();
const told = vi.fn();
const events = ['started', 'ended', 'activityLaunch', 'activityClose'] as const;
const bound = events.map((name) => [`liveClass:${name}`, (data: unknown) => told(name, data)] as const);

beforeEach(() => {
  vi.clearAllMocks();
  client.addListener.mockImplementation((hear) => {
    client.hear = hear;
    return () => {};
  });
  signInWith({}, { dbPointer: 'Acme' });
  AppHelper.storeMoocProviders(null);
  server.answer('getAllProviders', [{ partnerId: 50_002 }]);
  server.answer('getLiveModuleConfig', {
    liveBatches: [{ liveSessionId: 5 }],
    myBatches: [1],
    upcomingSessions: [{ providerId: 50_002, upcomingSessionIds: ['gala'] }],
    apiSocketServerUrl: '',
  });
  // The module of lesson 5 is 105.
  server.answer('getModuleIdFromLessonId', ({ path }) => 100 + Number(path.split('=')[1]));
  led.clear();
  client.hereNow.mockImplementation(async ({ channels }: { channels: string[] }) => ({
    channels: Object.fromEntries(
      channels.flatMap((name) =>
        led.has(name) ? [[name, { name, occupants: [{}, { uuid: 'teacher', state: led.get(name) }] }]] : [],
      ),
    ),
  }));
  for (const [name, listen] of bound) AppEvents.bind(name, listen);
});
afterEach(() => {
  LiveClassHelper.stop();
  for (const [name, listen] of bound) AppEvents.unbind(name, listen);
});

const settle = () =>
  vi.waitFor(() => undefined).then(() => new Promise((resolve) => setTimeout(resolve, 20)));
async function hear(...messages: object[]) {
  for (const message of messages) client.hear({ publisher: 'teacher', channel: 'acme', message });
  await settle();
}
/** Starts lessons 5 and 6, and the event "gala". */
function begin() {
  for (const lessonId of [5, 6]) led.set(`vadorizezu.acme${lessonId}`, { isTeacher: true });
  led.set('gala', { isInstructor: true, entityType: 1, sessionName: 'Gala' });
}
const join = (id: number | string) => ({ action: 2, session: { id } });
const end = (sessionId: number | string) => ({ action: 33, sessionId });
const knots = { liveSessionId: 105, lessonId: 5, isLiveV2: true };
const event = (entityType: number, action = 1001) => ({
  action,
  message: { sessionId: 'gala', entityType, sessionName: 'Gala' },
});
const gala = { liveSessionId: 'gala', entityType: 1, isCorporate: true, sessionName: 'Gala', isLiveV2: true };
const launch = { action: 1503, liveSessionId: 9, message: { moduleId: 3 } };

it.each([
  ['a class of the learner, by its module', [join(5)], [['started', [knots]]], [knots]],
  [
    'its end',
    [join(5), end(5)],
    [
      ['started', [knots]],
      ['ended', [knots]],
    ],
    [],
  ],
  ['no class of others', [join(6), end(6)], [], []],
  [
    'a class whose batch was announced',
    [{ batchId: 1, liveSessionId: 6 }, join(6)],
    [['started', [{ liveSessionId: 106, lessonId: 6, isLiveV2: true }]]],
    [{ liveSessionId: 106, lessonId: 6, isLiveV2: true }],
  ],
  ['a classroom event by its own id', [event(1)], [['started', [gala]]], [gala]],
  [
    'the end of one',
    [event(1), event(1, 2100)],
    [
      ['started', [gala]],
      ['ended', [gala]],
    ],
    [],
  ],
  [
    'activities, and the close of those of own classes alone',
    [
      launch,
      { action: 1506, liveSessionId: 9, message: 1 },
      { action: 1506, liveSessionId: '5', message: 2 },
    ],
    [
      ['activityLaunch', launch],
      ['activityClose', 2],
    ],
    [],
  ],
])('announces %s', async (_, messages, announced, active) => {
  await LiveClassHelper.init();
  await settle();
  begin();
  expect(client.publish).toHaveBeenCalledWith({
    channel: 'acmeinstructor',
    message: { isSessionLive: true },
    storeInHistory: false,
  });
  for (const message of messages) await hear(message);
  expect(told.mock.calls).toEqual(announced);
  expect(LiveClassHelper.getAllActiveSessions()).toEqual(active);
});

it('checks who leads a class before it announces its start or end', async () => {
  const say = async (message: object) => {
    client.hear({ publisher: 'stranger', channel: 'acme', message });
    await settle();
  };
  await LiveClassHelper.init();
  await say(join(5));
  await say({ ...event(1), message: { ...event(1).message, sessionName: 'Call this number' } });
  expect(told).not.toHaveBeenCalled();
  begin();
  await say(join(5));
  await say(end(5));
  await say({ ...event(1), message: { ...event(1).message, sessionName: 'Call this number' } });
  expect(told.mock.calls).toEqual([
    ['started', [knots]],
    ['started', [gala]],
  ]);
  led.clear();
  await say(end(5));
  expect(told).toHaveBeenLastCalledWith('ended', [knots]);
});

it('announces running classes again when a list opens, and those of a batch that the learner has joined since', async () => {
  await LiveClassHelper.init();
  await settle();
  begin();
  await hear(join(5), { batchId: 2, liveSessionId: 6 });
  led.delete('gala');
  told.mockClear();
  server.answer('getLiveModuleConfig', {
    liveBatches: [{ liveSessionId: 105 }, { liveSessionId: 5 }, { liveSessionId: 6 }],
    myBatches: [1, 2],
  });
  await LiveClassHelper.refresh();
  await settle();
  expect(told.mock.calls).toEqual([
    ['started', [knots]],
    ['started', [{ liveSessionId: 106, lessonId: 6, isLiveV2: true }]],
  ]);
});

it('after a long sleep, notices which classes and events have ended meanwhile, and which have begun', async () => {
  const show = { liveSessionId: 300, eventId: 'show', isLiveV2: true };
  server.answer('getLiveModuleConfig', {
    liveBatches: [{ liveSessionId: 5 }],
    upcomingSessions: [{ providerId: 50_002, upcomingSessionIds: ['gala', 'show'] }],
    apiSocketServerUrl: '',
  });
  server.answer('getModuleIdFromProviderSessionId', 300);
  led.set('show', { isInstructor: true, entityType: 2 });
  await LiveClassHelper.init();
  await settle();
  led.set('vadorizezu.acme5', { isTeacher: true });
  await hear(join(5));
  expect(LiveClassHelper.getAllActiveSessions()).toEqual([show, knots]);

  const wakeUp = async () => {
    told.mockClear();
    AppEvents.fire('refreshOutdated');
    await settle();
  };
  const answer = client.hereNow.getMockImplementation()!;
  client.hereNow.mockRejectedValue(new Error('No answer'));
  await wakeUp();
  expect(LiveClassHelper.getAllActiveSessions()).toEqual([show, knots]);
  client.hereNow.mockImplementation(answer);
  led.clear();
  // The server no longer names a class that is over.
  server.answer('getLiveModuleConfig', { liveBatches: [], apiSocketServerUrl: '' });
  led.set('gala', { isInstructor: true, entityType: 1, sessionName: 'Gala' });
  await wakeUp();
  expect(told.mock.calls).toHaveLength(3);
  for (const call of [
    ['ended', [show]],
    ['ended', [knots]],
    ['started', [gala]],
  ]) {
    expect(told.mock.calls).toContainEqual(call);
  }
  expect(LiveClassHelper.getAllActiveSessions()).toEqual([gala]);
});

it('an event that ends while the app asks for running ones doesn’t start after its end', async () => {
  await LiveClassHelper.init();
  await settle();
  led.set('gala', { isInstructor: true, entityType: 1, sessionName: 'Gala' });
  const early = await client.hereNow({ channels: ['gala'] });
  led.clear();
  let release = (_: object) => {};
  client.hereNow.mockReturnValueOnce(
    new Promise((resolve) => {
      release = resolve;
    }),
  );
  void LiveClassHelper.refresh();
  await settle();
  await hear(event(1, 2100));
  release(early);
  await settle();
  expect(told.mock.calls).toEqual([['ended', [gala]]]);
  expect(LiveClassHelper.getAllActiveSessions()).toEqual([]);
});

it('finds an event that is already running', async () => {
  begin();
  await LiveClassHelper.init();
  await settle();
  expect(told.mock.calls).toEqual([['started', [gala]]]);
});

it('runs one watcher at a time, and stops it when the user signs out', async () => {
  await LiveClassHelper.init();
  await LiveClassHelper.init();
  expect(client.stop).toHaveBeenCalledTimes(1);
  begin();
  await hear(join(5));
  const late = LiveClassHelper.init();
  LiveClassHelper.stop();
  await late;
  expect(client.stop).toHaveBeenCalledTimes(3);
  expect(LiveClassHelper.getAllActiveSessions()).toEqual([]);
});

it.each([
  ['has no live events', 'getAllProviders', [{ partnerId: 1 }]],
  ['announces its classes elsewhere', 'getLiveModuleConfig', { apiSocketServerUrl: 'https://sockets.test' }],
])('does not watch for an organisation that %s', async (_, part, answer) => {
  server.answer(part, answer);
  await LiveClassHelper.init();
  expect(client.subscribe).not.toHaveBeenCalled();
});

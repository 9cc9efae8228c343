// @vitest-environment node
import { createRequire } from 'node:module';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { type BackEnd, startBackEnd } from '../../test/startBackEnd';
import { type ChannelClient, type ChannelMessage, createChannelClient } from './channels';

// The package's browser version needs a whole browser. Its version for Node.js speaks the same protocol.
vi.mock('pubnub', () => ({ default: createRequire(import.meta.url)('pubnub') }));

const phone = vi.hoisted(() => ({
  changeNetwork: (_type: string) => {},
  appState: 'active',
  changeApp: (_state: string) => {},
}));
vi.mock('react-native', () => ({ Platform: { OS: 'android' } }));
vi.mock('./appState', () => ({
  appState: {
    current: () => phone.appState,
    subscribe: (listener: (state: string) => void) => {
      phone.changeApp = listener;
      return () => {};
    },
  },
}));
vi.mock('./network', () => ({
  network: {
    subscribe: (listener: (state: object) => void) => {
      phone.changeNetwork = (type) => listener({ isConnected: type !== 'none', type });
      phone.changeNetwork('wifi');
      return () => {};
    },
  },
}));

let server: BackEnd;
const clients: ChannelClient[] = [];
beforeAll(async () => {
  server = await startBackEnd();
});
afterAll(() => {
  for (const client of clients) client.stop();
  server.stop();
});

function join(uuid: string | number, since?: string, onGap?: () => void) {
  const keys = { subscribeKey: 's', publishKey: 'p', server: `${server.origin}/svc/channels` };
  const client = createChannelClient({ ...keys, uuid, since, onGap });
  clients.push(client);
  return client;
}

const occupants = async (client: ChannelClient) =>
  (await client.hereNow({ channels: ['class'] })).channels.class.occupants;

it('delivers messages to subscribers, and tells who is present and what was said before', async () => {
  const [teacher, learner] = [join('teacher'), join(7)];
  const heard: ChannelMessage[] = [];
  learner.addListener((message) => heard.push(message));
  learner.subscribe({ channels: ['class', '7'], withPresence: true });
  await learner.whenSubscribed();
  await learner.setState({ channels: ['class'], state: { isTeacher: false } });
  await vi.waitFor(async () =>
    expect(await occupants(teacher)).toEqual([{ uuid: '7', state: { isTeacher: false } }]),
  );

  await teacher.publish({ channel: 'class', message: { text: 'Fünf/6?' } });
  await teacher.publish({ channel: 'other', message: 'elsewhere' });
  await teacher.publish({ channel: '7', message: 'passing', storeInHistory: false });
  await teacher.publish({ channel: 'class', message: 'x'.repeat(20_000) });
  await vi.waitFor(() => expect(heard).toHaveLength(3));
  expect(heard.slice(0, 2)).toMatchObject([
    { channel: 'class', message: { text: 'Fünf/6?' }, publisher: 'teacher' },
    { channel: '7', message: 'passing', publisher: 'teacher' },
  ]);
  expect((await learner.history({ channel: '7' })).messages).toEqual([]);

  learner.stop();
  await vi.waitFor(async () => expect(await occupants(teacher)).toEqual([]));
  await teacher.publish({ channel: '7', message: 'late', storeInHistory: false });
  expect(heard).toHaveLength(3);

  const back = join(7, heard[2].timetoken);
  back.addListener((message) => heard.push(message));
  back.subscribe({ channels: ['class'], withPresence: true });
  back.subscribe({ channels: ['7'] });
  // The phone finds another network before it is connected.
  phone.changeNetwork('cellular');
  await vi.waitFor(() => expect(heard).toHaveLength(4));
  expect(heard[3].message).toBe('late');
});

it('receives messages sent while the phone changed its network, even several times', async () => {
  const [teacher, learner] = [join('teacher'), join('traveller')];
  const heard: unknown[] = [];
  learner.addListener(({ message }) => heard.push(message));
  let breakOff = (_: Error) => {};
  const broken = new Promise<never>((_, reject) => {
    breakOff = reject;
  });
  const transport = createRequire(createRequire(import.meta.url).resolve('pubnub'))('node-fetch');
  const send = transport.default;
  const connection = vi
    .spyOn(transport, 'default')
    .mockImplementation((...request) => Promise.race([send(...request), broken]));
  learner.subscribe({ channels: ['ride'] });
  await learner.whenSubscribed();
  await teacher.publish({ channel: 'ride', message: 'before' });
  await vi.waitFor(() => expect(heard).toEqual(['before']));

  connection.mockRestore();
  breakOff(new Error('Software caused connection abort'));
  await teacher.publish({ channel: 'ride', message: 'meanwhile' });
  for (const type of ['none', 'cellular', 'wifi']) phone.changeNetwork(type);
  await vi.waitFor(() => expect(heard).toEqual(['before', 'meanwhile']));
});

it.each([
  ['a return to the app', 'active', ['inactive', 'background', 'inactive', 'active'], 1],
  ['a return to an app that was started unseen', 'background', ['active'], 1],
  ['a glance at the Control Centre', 'active', ['inactive', 'active'], 0],
])('connects anew after %s: from %s by %j', (_, first, states, times) => {
  phone.appState = first;
  join('commuter');
  phone.appState = 'active';
  const PubNub = createRequire(import.meta.url)('pubnub');
  const reconnect = vi.spyOn(PubNub.prototype, 'reconnect').mockReturnValue(undefined);
  for (const state of states) phone.changeApp(state);
  expect(reconnect).toHaveBeenCalledTimes(times);
});

it('goes on after a reply that it cannot read', async () => {
  const [teacher, learner] = [join('teacher'), join('reader')];
  const heard: unknown[] = [];
  learner.addListener(({ message }) => heard.push(message));
  const transport = createRequire(createRequire(import.meta.url).resolve('pubnub'))('node-fetch');
  const send = transport.default;
  const error = vi.spyOn(console, 'error').mockReturnValue();
  vi.spyOn(transport, 'default').mockImplementation(async (...request) => {
    const reply = await send(...request);
    const text = await reply.text();
    return new transport.Response(text.includes('unreadable') ? '{"t":' : text, reply);
  });
  learner.subscribe({ channels: ['class'] });
  await learner.whenSubscribed();
  await teacher.publish({ channel: 'class', message: 'unreadable' });
  await vi.waitFor(() => expect(error).toHaveBeenCalled());
  await vi.waitFor(async () => {
    await teacher.publish({ channel: 'class', message: 'later' });
    expect(heard).toContain('later');
  });
});

it('connects once the service has stopped sending broken replies', async () => {
  const learner = join('patient');
  const transport = createRequire(createRequire(import.meta.url).resolve('pubnub'))('node-fetch');
  const send = transport.default;
  const broken = ['<h1>Back soon</h1>'];
  vi.spyOn(console, 'error').mockReturnValue();
  vi.spyOn(transport, 'default').mockImplementation(async (request, ...others) => {
    const isOwn = /subscribe.*uuid=patient/.test((request as Request).url);
    const reply = isOwn && broken.shift();
    return reply ? new transport.Response(reply) : send(request, ...others);
  });
  const connected = vi.fn();
  void learner.whenSubscribed().then(connected);
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  learner.subscribe({ channels: ['class'] });
  await vi.waitFor(async () => {
    await vi.advanceTimersByTimeAsync(1000);
    expect(connected).toHaveBeenCalled();
  });
  vi.useRealTimers();
});

it('stops asking a service that refuses for good', async () => {
  const transport = createRequire(createRequire(import.meta.url).resolve('pubnub'))('node-fetch');
  const send = transport.default;
  let asked = 0;
  vi.spyOn(transport, 'default').mockImplementation(async (request, ...others) => {
    if (!/subscribe.*uuid=stranger/.test((request as Request).url)) return send(request, ...others);
    asked += 1;
    return new transport.Response('', { status: 403 });
  });
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  join('stranger').subscribe({ channels: ['class'] });
  await vi.advanceTimersByTimeAsync(3 * 3_600_000);
  vi.useRealTimers();
  expect(asked).toBeGreaterThan(1);
  expect(asked).toBeLessThan(20);
});

it.each([
  [20, 1],
  [19, 0],
])(
  'tells that messages may be missing when 30 arrive with %i people who come and go',
  async (people, gaps) => {
    const transport = createRequire(createRequire(import.meta.url).resolve('pubnub'))('node-fetch');
    const send = transport.default;
    const event = (c: string, d: object) => ({ a: '0', f: 0, i: 'ravi', p: { t: '5', r: 1 }, k: 's', c, d });
    const m = [
      ...Array.from({ length: 30 }, () => event('class', {})),
      ...Array.from({ length: people }, () => event('class-pnpres', { action: 'join', uuid: 'kim' })),
    ];
    vi.spyOn(transport, 'default').mockImplementation(async (request, ...others) =>
      /subscribe.*tt=1&.*uuid=away/.test((request as Request).url)
        ? new transport.Response(JSON.stringify({ t: { t: '9'.repeat(17), r: 1 }, m }))
        : send(request, ...others),
    );
    const order: string[] = [];
    const learner = join('away', '1', () => order.push('gap'));
    learner.addListener(() => order.push('message'));
    learner.subscribe({ channels: ['class'], withPresence: true });
    await vi.waitFor(() => expect(order).toHaveLength(30 + gaps));
    expect(order.indexOf('gap')).toBe(gaps ? 30 : -1);
  },
);

it('pages through the history, newest first', async () => {
  const teacher = join('teacher');
  const said = Array.from({ length: 130 }, (_, index) => index);
  for (const count of said) await teacher.publish({ channel: 'long', message: { count } });
  const newest = await teacher.history({ channel: 'long' });
  const older = await teacher.history({ channel: 'long', start: newest.startTimeToken });
  const counts = [...older.messages, ...newest.messages].map(({ entry }) => entry.count);
  expect(counts).toEqual(said);
});

it('finds the teacher among more people than one reply names', async () => {
  const transport = createRequire(createRequire(import.meta.url).resolve('pubnub'))('node-fetch');
  const uuids = Array.from({ length: 1500 }, (_, index) => ({ uuid: `learner ${index}` }));
  const teacher = { uuid: 'teacher', state: { isTeacher: true } };
  vi.spyOn(transport, 'default').mockImplementation(async (request) => {
    const query = new URL((request as Request).url).searchParams;
    const offset = Number(query.get('offset') ?? 0);
    const named = [...uuids, teacher].slice(offset, offset + Number(query.get('limit')));
    const reply = { status: 200, message: 'OK', service: 'Presence', occupancy: 1501, uuids: named };
    return new transport.Response(JSON.stringify(reply), { headers: { 'Content-Type': 'application/json' } });
  });
  expect(await occupants(join('newcomer'))).toContainEqual(teacher);
});

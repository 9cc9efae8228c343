import { expect, it, vi } from 'vitest';
import type { MediaServer } from './mediaServer';
import { VideoPeers } from './videoPeers';

it('reports only streams that can be played, whatever a participant sends', async () => {
  const onStreamCreated = vi.fn();
  const nothing = vi.fn();
  const peers = new VideoPeers({
    ownId: 'me',
    token: '',
    send: nothing,
    createConnection: nothing,
    admits: () => true,
    onStreamCreated,
    onStreamDestroyed: nothing,
    onStreamChanged: nothing,
    onMedia: nothing,
  });
  const show = (stream: any) => peers.receive('other', { kind: 'stream', stream });
  show({ streamId: 'a' });
  show({ streamId: { a: 1 }, name: 'Participant' });
  show('text');
  show({ streamId: 'b', name: 'Participant', hasAudio: true, width: 'wide' });
  const stream = { streamId: 'b', name: 'Participant', hasAudio: true, hasVideo: false, width: 0, height: 0 };
  await vi.waitFor(() => expect(onStreamCreated.mock.calls).toEqual([[stream]]));
});

it('passes nothing but texts on to the connection: phones would end the app', async () => {
  const setRemoteDescription = vi.fn(() => Promise.reject(new Error('Nothing to connect to')));
  const nothing = vi.fn();
  const peers = new VideoPeers({
    ownId: 'me',
    token: '',
    send: nothing,
    createConnection: () => ({ addEventListener: nothing, setRemoteDescription }) as any,
    admits: () => true,
    onStreamCreated: nothing,
    onStreamDestroyed: nothing,
    onStreamChanged: nothing,
    onMedia: nothing,
  });
  peers.receive('other', { kind: 'stream', stream: { streamId: 'b', name: 'Participant' } as any });
  peers.receive('other', { kind: 'offer', streamId: 'b', sdp: 7 as any });
  await vi.waitFor(() => expect(setRemoteDescription).toHaveBeenCalledWith({ type: 'offer', sdp: '' }));
});

let connectionCount = 0;

/** A connection that is made and breaks only when the test says so. */
class Connection extends EventTarget {
  connectionState = 'new';
  iceGatheringState = 'complete';
  localDescription = { sdp: `v=0\r\no=- ${++connectionCount} 2 IN IP4 127.0.0.1\r\n` };
  otherSide: string | undefined;
  /** On a media server: the connection that sends what arrives here */
  source: Connection | undefined;
  bytesReceived = 0;
  createOffer = async () => ({});
  createAnswer = async () => ({});
  setLocalDescription = async () => {};
  setRemoteDescription = async ({ sdp }: { sdp: string }) => {
    this.otherSide ??= sdp;
  };
  addTransceiver = () => {};
  become(state: string) {
    this.connectionState = state;
    this.dispatchEvent(new Event('connectionstatechange'));
  }
  close() {
    this.connectionState = 'closed';
  }
  getStats = async () => {
    if ([this, this.source].every((one) => one?.connectionState === 'connected')) this.bytesReceived += 1;
    return new Map([['sound', { type: 'inbound-rtp', bytesReceived: this.bytesReceived }]]);
  };
}

/** A class with a teacher and a learner, who can each lose the network. What is sent to them then waits. */
function startClass(delay = 0, server?: MediaServer) {
  const away = new Set<string>();
  const waiting: [string, any][] = [];
  const connections: Record<string, Connection[]> = { teacher: [], learner: [] };
  const events: string[] = [];
  const sent: string[] = [];
  const peers: Record<string, VideoPeers> = {};
  const deliver = () => {
    for (const [from, message] of waiting.splice(0)) {
      const [to] = Object.keys(peers).filter((id) => id !== from);
      if (away.has(to)) waiting.push([from, message]);
      else peers[to].receive(from, message);
    }
  };
  /** Opens this person's page, or reloads it: the old page says no goodbye. */
  const join = (ownId: string) => {
    peers[ownId] = new VideoPeers({
      ownId,
      token: '',
      send: async (message) => {
        if (away.has(ownId)) throw new Error('no network');
        sent.push(`${ownId}: ${message.kind}`);
        waiting.push([ownId, message]);
        if (delay > 0) setTimeout(deliver, delay);
        else deliver();
      },
      createConnection: () => {
        const connection = new Connection();
        connections[ownId].push(connection);
        return connection as any;
      },
      server,
      admits: () => true,
      onStreamCreated: ({ streamId }) => {
        events.push('created');
        peers[ownId].want(streamId, { audio: true, video: false });
      },
      onStreamDestroyed: () => events.push('destroyed'),
      onStreamChanged: () => {},
      onMedia: () => events.push('arrived'),
    });
  };
  for (const ownId of ['teacher', 'learner']) join(ownId);
  const settle = (milliseconds = 0) => vi.advanceTimersByTimeAsync(milliseconds);
  const last = (ownId: string) => connections[ownId].at(-1)!;
  const speak = async () => {
    const details = { name: 'Teacher', hasAudio: true, hasVideo: false, width: 0, height: 0 };
    peers.teacher.publish('voice', { getTracks: () => [{ kind: 'audio' }] } as any, details);
    await settle(4 * delay);
  };
  /** The service keeps messages for a while only. */
  const lose = () => waiting.splice(0);
  return { away, deliver, lose, events, settle, last, connections, speak, peers, sent, join };
}

/** The same class over a media server, which can forget its streams. */
function startServedClass(connecting = 10) {
  const session = startClass(0, { address: 'https://media.test/{stream}/{way}', room: 'room-' });
  const { connections, away } = session;
  const streams = new Map<string, Connection>();
  const requests: string[] = [];
  vi.stubGlobal('fetch', async (address: string, { method, body }: RequestInit) => {
    const [, name, way] = /test\/(\S+)\/(\w+)$/.exec(address)!;
    const [ownId, line] = Object.entries(connections).flatMap(([id, all]) =>
      all.filter(({ localDescription }) => localDescription.sdp === body).map((one) => [id, one] as const),
    )[0];
    if (away.has(ownId)) throw new Error('no network');
    requests.push(`${method} ${way}`);
    if (way === 'whip') streams.set(name, line);
    line.source = streams.get(name);
    if (!line.source) return new Response('', { status: 404 });
    setTimeout(() => {
      line.dispatchEvent(Object.assign(new Event('track'), { streams: [{}] }));
      line.become('connected');
    }, connecting);
    return new Response('', { status: 201 });
  });
  return { ...session, streams, requests };
}

it.each([
  { who: 'learner', events: ['created'] },
  { who: 'teacher', events: ['created', 'destroyed', 'created'] },
])('goes on after the $who had no network for half a minute', async ({ who, events }) => {
  vi.useFakeTimers();
  const session = startClass();
  const { away, settle, last, connections } = session;
  await session.speak();
  for (const id of ['teacher', 'learner']) last(id).become('connected');
  const before = connections.learner.length;

  away.add(who);
  await settle(15_000);
  for (const id of ['learner', 'teacher']) last(id).become('failed');
  await settle(15_000);
  away.delete(who);
  session.deliver();
  await settle(3000);
  expect(connections.learner.length).toBeGreaterThan(before);
  last('learner').become('connected');
  await settle(60_000);
  expect(last('learner').connectionState).toBe('connected');
  expect(session.events).toEqual(events);
  vi.useRealTimers();
});

it.each(['teacher', 'learner'])('goes on after the %s has reloaded the page', async (who) => {
  vi.useFakeTimers();
  const { speak, settle, last, join, peers, events } = startClass();
  await speak();
  for (const id of ['teacher', 'learner']) last(id).become('connected');
  const before = last('learner');
  join(who);
  // The teacher turns the microphone on after the learner has asked for it. The learner asks before the teacher
  // notices that the last connection has gone.
  if (who === 'learner') peers.learner.greet();
  else last('learner').become('failed');
  await settle(5000);
  if (who === 'learner') last('teacher').become('failed');
  else await speak();
  await settle();
  expect(last('learner')).not.toBe(before);
  last('learner').become('connected');
  await settle(20_000);
  expect(events).not.toContain('destroyed');
  vi.useRealTimers();
});

it('connects anew on a slow line if both sides notice at once that the connection broke', async () => {
  vi.useFakeTimers();
  const { speak, settle, last } = startClass(300);
  await speak();
  for (const id of ['teacher', 'learner']) last(id).become('connected');
  const broken = last('learner');
  let isNextReady = false;
  broken.close = () => {
    isNextReady = last('learner') !== broken && last('learner').otherSide !== undefined;
  };
  for (const id of ['teacher', 'learner']) last(id).become('failed');
  await settle(5000);
  expect(isNextReady).toBe(true);
  expect(last('teacher').otherSide).toBe(last('learner').localDescription.sdp);
  expect(last('learner').otherSide).toBe(last('teacher').localDescription.sdp);
  vi.useRealTimers();
});

it('counts a stream as gone once and for all if no way leads to its owner', async () => {
  vi.useFakeTimers();
  const { speak, settle, last, events } = startClass();
  await speak();
  await settle(15_000);
  last('teacher').become('failed');
  await settle(60_000);
  expect(events).toEqual(['created', 'destroyed']);
  vi.useRealTimers();
});

it('comes back after a second gap that breaks off the new connection', async () => {
  vi.useFakeTimers();
  const { away, deliver, speak, settle, last, events } = startClass();
  await speak();
  for (const id of ['teacher', 'learner']) last(id).become('connected');
  for (const id of ['teacher', 'learner']) last(id).become('failed');
  await settle();
  away.add('learner');
  await settle(20_000);
  last('teacher').become('failed');
  away.delete('learner');
  deliver();
  await settle();
  expect(events).toEqual(['created', 'destroyed', 'created']);
  vi.useRealTimers();
});

it('comes back after a second gap that swallows the offer of a new connection', async () => {
  vi.useFakeTimers();
  const { away, lose, speak, settle, last, events } = startClass();
  await speak();
  for (const id of ['teacher', 'learner']) last(id).become('connected');
  last('learner').become('failed');
  away.add('learner');
  await settle(15_000);
  lose();
  away.delete('learner');
  await settle(10_000);
  expect(events).toEqual(['created', 'destroyed', 'created']);
  vi.useRealTimers();
});

it('comes back after a gap that swallows the very first offer, but not for ever', async () => {
  vi.useFakeTimers();
  const { away, lose, speak, settle, events } = startClass(300);
  void speak();
  await settle(700);
  away.add('learner');
  await settle(15_000);
  lose();
  away.delete('learner');
  await settle(10_000);
  expect(events).toEqual(['created', 'destroyed', 'created']);
  await settle(200_000);
  expect(events).toHaveLength(4);
  vi.useRealTimers();
});

it('over a media server, each stream is sent once, and a new connection follows a break', async () => {
  vi.useFakeTimers();
  const { speak, settle, last, streams, requests, events, connections } = startServedClass();
  await speak();
  await settle(60_000);
  expect(requests).toEqual(['POST whip', 'POST whep']);
  expect(events).toEqual(['created', 'arrived']);
  expect([...streams.keys()]).toEqual([expect.stringMatching(/^room-[\w-]+$/)]);

  // The server restarts, and the learner notices it first.
  streams.clear();
  last('learner').become('failed');
  await settle(5000);
  last('teacher').become('disconnected');
  await settle(5000);
  expect(events).toEqual(['created', 'arrived', 'arrived']);
  expect(connections.learner.filter(({ connectionState }) => connectionState === 'connected')).toHaveLength(
    1,
  );
  vi.useRealTimers();
});

it.each([
  { who: 'learner', events: ['created', 'arrived', 'arrived'] },
  { who: 'teacher', events: ['created', 'arrived', 'destroyed', 'created', 'arrived'] },
])(
  'over a media server, goes on after the $who had no network for half a minute',
  async ({ who, events }) => {
    vi.useFakeTimers();
    const { away, deliver, speak, settle, last, ...session } = startServedClass();
    await speak();
    await settle(10_000);
    away.add(who);
    const broken = last(who);
    broken.become('disconnected');
    await settle(30_000);
    // The broken connection may recover. In the background, phones may be unable to begin another one.
    expect(broken.connectionState).toBe('disconnected');
    away.delete(who);
    deliver();
    await settle(10_000);
    expect(broken.connectionState).toBe('closed');
    expect(session.events).toEqual(events);
    await settle(60_000);
    expect(session.events).toEqual(events);
    vi.useRealTimers();
  },
);

it('over a media server, a slow network has time to connect', async () => {
  vi.useFakeTimers();
  const { speak, settle, requests, events } = startServedClass(6000);
  await speak();
  await settle(20_000);
  expect(events).toEqual(['created', 'arrived']);
  expect(requests).toEqual(['POST whip', 'POST whep']);
  vi.useRealTimers();
});

it('over a media server, an answer that comes too late is left alone: Android would end the app', async () => {
  vi.useFakeTimers();
  const { speak, settle, last } = startServedClass();
  let answer = (_: Response) => {};
  vi.stubGlobal('fetch', () => new Promise<Response>((resolve) => (answer = resolve)));
  await speak();
  const connection = last('teacher');
  await settle(11_000);
  expect(connection.connectionState).toBe('closed');
  answer(new Response('v=0', { status: 201 }));
  await settle();
  expect(connection.otherSide).toBeUndefined();
  vi.useRealTimers();
});

it('over a media server, a stream whose sender is silent stays, but not one whose sender has vanished', async () => {
  vi.useFakeTimers();
  const { away, speak, settle, last, events, requests } = startServedClass();
  await speak();
  await settle(10_000);
  // A phone takes a call: its connection stays, but nothing comes.
  last('learner').source = undefined;
  await settle(120_000);
  expect(events).not.toContain('destroyed');
  expect(requests.length).toBeLessThan(10);

  away.add('teacher');
  last('learner').source = undefined;
  await settle(200_000);
  expect(events.at(-1)).toBe('destroyed');
  vi.useRealTimers();
});

it('over a media server, one answer about a silent stream is enough for everybody', async () => {
  vi.useFakeTimers();
  const { speak, settle, last, peers, sent } = startServedClass();
  await speak();
  await settle(10_000);
  last('learner').source = undefined;
  peers.teacher.receive('somebody', { kind: 'hello', to: 'teacher' });
  await settle(7000);
  expect(sent.filter((line) => line === 'learner: hello')).toEqual([]);
  vi.useRealTimers();
});

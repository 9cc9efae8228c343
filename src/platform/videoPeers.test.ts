import { expect, it, vi } from 'vitest';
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
}

/** A class with a teacher and a learner, who can each lose the network. What is sent to them waits meanwhile. */
function startClass(delay = 0) {
  const away = new Set<string>();
  const waiting: [string, any][] = [];
  const connections: Record<string, Connection[]> = { teacher: [], learner: [] };
  const events: string[] = [];
  const peers: Record<string, VideoPeers> = {};
  const deliver = () => {
    for (const [from, message] of waiting.splice(0)) {
      const [to] = Object.keys(peers).filter((id) => id !== from);
      if (away.has(to)) waiting.push([from, message]);
      else peers[to].receive(from, message);
    }
  };
  for (const ownId of ['teacher', 'learner']) {
    peers[ownId] = new VideoPeers({
      ownId,
      token: '',
      send: async (message) => {
        if (away.has(ownId)) throw new Error('no network');
        waiting.push([ownId, message]);
        if (delay > 0) setTimeout(deliver, delay);
        else deliver();
      },
      createConnection: () => {
        const connection = new Connection();
        connections[ownId].push(connection);
        return connection as any;
      },
      admits: () => true,
      onStreamCreated: ({ streamId }) => {
        events.push('created');
        peers[ownId].want(streamId, { audio: true, video: false });
      },
      onStreamDestroyed: () => events.push('destroyed'),
      onStreamChanged: () => {},
      onMedia: () => {},
    });
  }
  const settle = (milliseconds = 0) => vi.advanceTimersByTimeAsync(milliseconds);
  const last = (ownId: string) => connections[ownId].at(-1)!;
  const speak = async () => {
    const details = { name: 'Teacher', hasAudio: true, hasVideo: false, width: 0, height: 0 };
    peers.teacher.publish('voice', { getTracks: () => [] } as any, details);
    await settle(4 * delay);
  };
  return { away, deliver, events, settle, last, connections, speak };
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

it('connects anew on a slow line if both sides notice at once that the connection broke', async () => {
  vi.useFakeTimers();
  const { speak, settle, last } = startClass(300);
  await speak();
  for (const id of ['teacher', 'learner']) last(id).become('connected');
  for (const id of ['teacher', 'learner']) last(id).become('failed');
  await settle(5000);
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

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

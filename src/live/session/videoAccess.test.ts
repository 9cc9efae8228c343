import { expect, it, vi } from 'vitest';
import { VideoPeers } from '../../platform/videoPeers';
import { createVideoToken } from './createVideoToken';
import { createVideoAccess } from './videoAccess';

const details = { userName: 'a+b&c=d', partnerKey: 'k', secret: 's', role: 'publisher' } as const;
const ofClass = { ...details, sessionId: 'video.7' };
const access = createVideoAccess(ofClass);

it.each([
  ['the class’s token', createVideoToken(ofClass), 1],
  ['their own token', access.tokenFor('other'), 1],
  ['no token', undefined, 0],
  ['any text', 'V1==%', 0],
  ['the token of another class', createVideoToken({ ...details, sessionId: 'video.8' }), 0],
  ['a token that nobody of the class has signed', createVideoToken({ ...ofClass, secret: '' }), 0],
  ['an old token', createVideoToken(ofClass, -1), 0],
  ['a token overheard on the channel', access.tokenFor('mila'), 0],
])('sends a learner’s sound only to people in the class: a client with %s', async (_, token, times) => {
  const createConnection = vi.fn(() => {
    throw new Error('Not here');
  });
  const nothing = () => {};
  const peers = new VideoPeers({
    ownId: 'mila',
    token: access.tokenFor('mila'),
    admits: access.admits,
    send: nothing,
    createConnection,
    onStreamCreated: nothing,
    onStreamDestroyed: nothing,
    onStreamChanged: nothing,
    onMedia: nothing,
  });
  const media = { getTracks: () => [] } as unknown as MediaStream;
  peers.publish('voice', media, { name: '', hasAudio: true, hasVideo: false, width: 0, height: 0 });
  peers.receive('other', { kind: 'want', streamId: 'voice', wanted: { audio: true, video: false }, token });
  await new Promise((resolve) => setTimeout(resolve));
  expect(createConnection).toHaveBeenCalledTimes(times);
});

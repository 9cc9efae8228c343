import { expect, it, vi } from 'vitest';
import { ServerLink } from './mediaServer';

const options = {
  server: { address: 'https://media.test/{stream}/{way}', room: 'room-' },
  token: '',
  way: 'whep' as const,
  nameEnd: () => 'voice',
  prepare: () => {},
  onUp: () => {},
};

it('looks seldom at a connection on which nothing comes yet', async () => {
  vi.useFakeTimers();
  vi.stubGlobal('fetch', async () => new Response('', { status: 201 }));
  const connection = Object.assign(new EventTarget(), {
    iceGatheringState: 'complete',
    connectionState: 'connected',
    createOffer: async () => ({}),
    setLocalDescription: async () => {},
    setRemoteDescription: async () => {},
    close: () => {},
  });
  const isUp = vi.fn(() => new Promise<boolean>((resolve) => setTimeout(() => resolve(false), 1)));
  const link = new ServerLink({ ...options, createConnection: () => connection as any, isUp });
  await vi.advanceTimersByTimeAsync(60_000);
  expect(isUp.mock.calls.length).toBeLessThan(60);
  link.close();
  vi.useRealTimers();
});

it('doesn’t end the page in a browser that has WebRTC turned off', () => {
  const createConnection = () => {
    throw new ReferenceError('RTCPeerConnection is not defined');
  };
  new ServerLink({ ...options, createConnection, isUp: () => false }).close();
});

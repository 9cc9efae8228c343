import { render, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { VideoPublisher, VideoSession, VideoSubscriber } from './videoSession';

const phone = vi.hoisted(() => ({ allowed: [] as string[], end: () => {} }));
vi.mock('./channels', () => ({
  createChannelClient: () => ({
    addListener: () => () => {},
    subscribe: () => {},
    whenSubscribed: async () => {},
    publish: async () => {},
    unsubscribeAll: () => {},
    stop: () => {},
  }),
}));
vi.mock('./peerMedia', () => ({
  peerMedia: {
    capture: async () => {
      const tracks = phone.allowed.map((kind) => ({ kind, getSettings: () => ({}) }));
      const only = (wanted: string) => () => tracks.filter(({ kind }) => kind === wanted);
      return { getAudioTracks: only('audio'), getVideoTracks: only('video') };
    },
    end: () => phone.end(),
  },
}));

const access = { tokenFor: () => '', admits: () => true };

it.each([
  [['audio', 'video'], [{ hasAudio: true, hasVideo: true }], 0],
  [['audio'], [{ hasAudio: true, hasVideo: false }], 0],
  [['video'], [], 1],
])('publishes what the phone allows, but nothing without sound: %j', async (allowed, streams, failures) => {
  const [onStreamCreated, onError] = [vi.fn(), vi.fn()];
  Object.assign(phone, { allowed, end: vi.fn() });
  render(
    <VideoSession sessionId="class" access={access}>
      <VideoPublisher
        publishVideo
        cameraPosition="front"
        name="Mila"
        onStreamCreated={onStreamCreated}
        onError={onError}
      />
    </VideoSession>,
  );
  await waitFor(() => expect(onStreamCreated.mock.calls.length + onError.mock.calls.length).toBe(1));
  expect(onStreamCreated.mock.calls).toMatchObject(streams.map((stream) => [stream]));
  expect(onError).toHaveBeenCalledTimes(failures);
  expect(phone.end).toHaveBeenCalledTimes(failures);
});

it('shows nothing for a stream without media, whatever its id', () => {
  const settings = { subscribeToAudio: true, subscribeToVideo: true };
  const { container } = render(<VideoSubscriber streams={{ constructor: settings } as any} />);
  expect(container.firstElementChild?.childElementCount).toBe(0);
});

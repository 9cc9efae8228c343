import { render, waitFor } from '@testing-library/react';
import { AppState, Platform } from 'react-native';
import { expect, it, vi } from 'vitest';
import { VideoPublisher, VideoSession, VideoSubscriber } from './videoSession';

const phone = vi.hoisted(() => ({
  allowed: [] as string[],
  end: () => {},
  switchCamera: (_isOn: boolean) => {},
}));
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
      const tracks = phone.allowed.map((kind) => ({
        kind,
        getSettings: () => ({}),
        get enabled() {
          return true;
        },
        set enabled(isOn) {
          phone.switchCamera(isOn);
        },
      }));
      const only = (wanted: string) => () => tracks.filter(({ kind }) => kind === wanted);
      return { getAudioTracks: only('audio'), getVideoTracks: only('video') };
    },
    end: () => phone.end(),
  },
}));

const access = { tokenFor: () => '', admits: () => true, room: '' };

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

it('opens the camera again at the return to an Android app, which has lost it meanwhile', async () => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
  const listen = vi.spyOn(AppState, 'addEventListener');
  const onStreamCreated = vi.fn();
  Object.assign(phone, { allowed: ['audio', 'video'], switchCamera: vi.fn() });
  render(
    <VideoSession sessionId="class" access={access}>
      <VideoPublisher publishVideo cameraPosition="front" name="Mila" onStreamCreated={onStreamCreated} />
    </VideoSession>,
  );
  await waitFor(() => expect(onStreamCreated).toHaveBeenCalled());
  const become = (state: 'background' | 'active') => {
    for (const [, listener] of listen.mock.calls) listener(state);
  };
  become('background');
  expect(phone.switchCamera).not.toHaveBeenCalled();
  become('active');
  expect(vi.mocked(phone.switchCamera).mock.calls).toEqual([[false], [true]]);
});

it('shows nothing for a stream without media, whatever its id', () => {
  const settings = { subscribeToAudio: true, subscribeToVideo: true };
  const { container } = render(<VideoSubscriber streams={{ constructor: settings } as any} />);
  expect(container.firstElementChild?.childElementCount).toBe(0);
});

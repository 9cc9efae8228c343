import { act, render, waitFor } from '@testing-library/react';
import { AppState, Platform } from 'react-native';
import { expect, it, vi } from 'vitest';
import { VideoPublisher, VideoSession, VideoSubscriber } from './videoSession';

const phone = vi.hoisted(() => ({
  allowed: [] as string[],
  end: () => {},
  switchCamera: (_isOn: boolean) => {},
  hear: (_: { publisher: string; message: object }) => {},
  call: (_isCalling: boolean) => {},
  connection: undefined as EventTarget | undefined,
}));
vi.mock('./callSound', () => ({
  startCallSound: (onPhoneCall: typeof phone.call) => {
    phone.call = onPhoneCall;
    return () => {};
  },
}));
vi.mock('./channels', () => ({
  createChannelClient: () => ({
    addListener: (listener: typeof phone.hear) => {
      phone.hear = listener;
      return () => {};
    },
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
    createConnection: () => {
      phone.connection = Object.assign(new EventTarget(), { close: () => {} });
      return phone.connection;
    },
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

it('is silent during a phone call, also if a sound plays before the session knows of it', async () => {
  render(<VideoSession sessionId="class" access={access} />);
  phone.hear({ publisher: 'teacher', message: { kind: 'stream', stream: { streamId: 'a', name: 'A' } } });
  phone.hear({ publisher: 'teacher', message: { kind: 'offer', streamId: 'a', sdp: '' } });
  await waitFor(() => expect(phone.connection).toBeDefined());
  const [first, next] = [1, 2].map(() => ({ kind: 'audio', enabled: true }));
  const arrive = (track: typeof first, streams: object[]) =>
    act(() => phone.connection?.dispatchEvent(Object.assign(new Event('track'), { track, streams })));
  arrive(first, [{ getAudioTracks: () => [first] }]);
  act(() => phone.call(true));
  arrive(next, []);
  expect([first.enabled, next.enabled]).toEqual([false, false]);
  act(() => phone.call(false));
  arrive(next, [{ getAudioTracks: () => [first, next] }]);
  expect([first.enabled, next.enabled]).toEqual([true, true]);
});

it('shows nothing for a stream without media, whatever its id', () => {
  const settings = { subscribeToAudio: true, subscribeToVideo: true };
  const { container } = render(<VideoSubscriber streams={{ constructor: settings } as any} />);
  expect(container.firstElementChild?.childElementCount).toBe(0);
});

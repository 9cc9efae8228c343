import { DeviceEventEmitter, NativeModules, Platform } from 'react-native';
import { beforeEach, expect, it, vi } from 'vitest';
import { loadSound } from './audio';
import { beginSound } from './audioMode';
import { startCallSound } from './callSound.ts';
import { type PermissionResult, permissions } from './permissions';
import { takeTurn } from './playTurns';

const manager = vi.hoisted(() => ({ start: vi.fn(), stop: vi.fn() }));
vi.mock('react-native-incall-manager', () => ({ default: manager }));
vi.mock('react-native', async (load) => ({
  ...(await load<object>()),
  Platform: { OS: 'android', Version: 34, select: ({ android }: { android: unknown }) => android },
  NativeModules: {},
}));

/** Like a phone: the last player to stop closes the whole app's sound, unless another one keeps it open. */
const phone = vi.hoisted(() => ({ isOpen: true, keepers: 0, pauses: 0, modes: [] as object[] }));
vi.mock('expo-audio', () => ({
  setAudioModeAsync: async (mode: object) => void phone.modes.push(mode),
  createAudioPlayer: (_: unknown, { keepAudioSessionActive = false }) => {
    const close = () => {
      if (phone.keepers === 0) phone.isOpen = false;
    };
    return {
      isLoaded: true,
      addListener: () => ({ remove: () => {} }),
      play: () => {
        phone.isOpen = true;
        if (keepAudioSessionActive) phone.keepers += 1;
      },
      pause: () => {
        phone.pauses += 1;
        close();
      },
      release: () => {
        if (keepAudioSessionActive) phone.keepers -= 1;
        close();
      },
    };
  },
}));

/** iPhones do without the native call sound, and only keep the app's sound open. */
const hasStarted = () =>
  vi.waitFor(() => {
    if (Platform.OS === 'ios') expect(phone.keepers).toBe(1);
    else expect(manager.start).toHaveBeenCalledTimes(1);
  });

beforeEach(() => {
  vi.clearAllMocks();
  Object.assign(Platform, { OS: 'android', Version: 34 });
  NativeModules.InCallManager = {};
  Object.assign(phone, { isOpen: true, keepers: 0, pauses: 0, modes: [] });
});

it.each([
  { isLeft: false, starts: 1 },
  { isLeft: true, starts: 0 },
])(
  'starts the call sound after the permission question, unless the call has ended: $isLeft',
  async ({ isLeft, starts }) => {
    let answer = (_: PermissionResult) => {};
    vi.spyOn(permissions, 'request').mockReturnValue(
      new Promise((resolve) => {
        answer = resolve;
      }),
    );
    const end = startCallSound(vi.fn());
    if (isLeft) end();
    answer('denied');
    await new Promise((resolve) => setTimeout(resolve, 20));
    await vi.waitFor(() => expect(manager.start).toHaveBeenCalledTimes(starts));
    if (!isLeft) end();
  },
);

it('leaves the sound alone in an app that was built without the package', () => {
  NativeModules.InCallManager = undefined;
  startCallSound(vi.fn())();
  expect(manager.stop).not.toHaveBeenCalled();
});

it('an iPhone keeps a call open, and its microphone, when another sound of the app ends', async () => {
  Object.assign(Platform, { OS: 'ios', Version: 26 });
  const end = startCallSound(vi.fn());
  await hasStarted();
  const fanfare = await loadSound('https://x.test/fanfare.mp3');
  fanfare.play();
  fanfare.pause();
  expect(phone).toMatchObject({ isOpen: true, modes: [{ allowsRecording: true }] });
  expect(manager.start).not.toHaveBeenCalled();
  end();
  expect(phone.isOpen).toBe(false);
  await loadSound('https://x.test/fanfare.mp3');
  expect(phone.modes.at(-1)).toMatchObject({ allowsRecording: false });
});

it('on Android, a sound of the app changes nothing for a call, and a phone call is reported', async () => {
  vi.spyOn(permissions, 'request').mockResolvedValue('denied');
  const onPhoneCall = vi.fn();
  const end = startCallSound(onPhoneCall);
  await hasStarted();
  expect(phone.modes).toMatchObject([{ interruptionMode: 'mixWithOthers' }]);
  await loadSound('https://x.test/fanfare.mp3');
  expect(phone.modes).toHaveLength(1);
  const pauseFilm = vi.fn();
  takeTurn(pauseFilm);
  // The second time, another app keeps the sound: nothing more would be reported.
  for (const eventCode of [-2, -3, 1, -2, -1]) DeviceEventEmitter.emit('onAudioFocusChange', { eventCode });
  expect(onPhoneCall.mock.calls).toEqual([[true], [false], [true], [false]]);
  expect(pauseFilm).toHaveBeenCalledOnce();
  end();
  DeviceEventEmitter.emit('onAudioFocusChange', { eventCode: -2 });
  expect(onPhoneCall).toHaveBeenCalledTimes(4);
});

it.each(['android', 'ios'])(
  'a call stops nothing that the app plays, and a podcast keeps its mode afterwards (%s)',
  async (OS) => {
    Object.assign(Platform, { OS });
    vi.spyOn(permissions, 'request').mockResolvedValue('denied');
    const podcast = await loadSound('https://x.test/podcast.mp3', { playsInBackground: true });
    podcast.play();
    takeTurn(podcast.pause);
    const end = startCallSound(vi.fn());
    await hasStarted();
    expect(phone.pauses).toBe(0);
    await loadSound('https://x.test/fanfare.mp3');
    end();
    const ownMode = { interruptionMode: 'doNotMix', shouldPlayInBackground: true };
    await vi.waitFor(() => expect(phone.modes.at(-1)).toMatchObject(ownMode));
    podcast.release();
  },
);

it('an iPhone keeps the sound of a recording open when a podcast has paused for it', async () => {
  Object.assign(Platform, { OS: 'ios' });
  const podcast = await loadSound('https://x.test/podcast.mp3', { playsInBackground: true });
  podcast.play();
  takeTurn(podcast.pause);
  const end = await beginSound();
  expect(phone).toMatchObject({ pauses: 1, isOpen: true });
  end();
  expect(phone.isOpen).toBe(false);
});

import { beforeEach, expect, it, vi } from 'vitest';
import { loadSound } from './audio';
import { files } from './files';
import { takeTurn } from './playTurns';
import { startRecording } from './recorder';

/** Behaves like an iPhone: each audio mode that allows no recording stops every recorder. */
const phone = vi.hoisted(() => ({
  recorders: [] as { isRecording: boolean }[],
  isInCall: false,
  awakeFor: new Set<string>(),
  /** Browsers take a moment to grant a wake lock. */
  whenGranted: Promise.resolve(),
}));
vi.mock('expo-keep-awake', () => ({
  activateKeepAwakeAsync: (tag: string) => phone.whenGranted.then(() => void phone.awakeFor.add(tag)),
  deactivateKeepAwake: async (tag: string) => void phone.awakeFor.delete(tag),
}));
vi.mock('expo-audio', () => ({
  requestRecordingPermissionsAsync: async () => ({ granted: true }),
  setAudioModeAsync: async ({ allowsRecording = false }) => {
    if (phone.isInCall) throw new Error('Insufficient priority');
    if (!allowsRecording) for (const recorder of phone.recorders) recorder.isRecording = false;
  },
  createAudioPlayer: () => ({ isLoaded: true, addListener: () => ({ remove: () => {} }) }),
  AudioModule: {
    AudioRecorder: class {
      uri = 'blob:note';
      isRecording = false;
      constructor() {
        phone.recorders.push(this);
      }
      prepareToRecordAsync = async () => {};
      record = () => {
        this.isRecording = true;
      };
      stop = async () => {
        this.isRecording = false;
      };
    },
  },
}));

beforeEach(() => {
  phone.recorders = [];
  vi.spyOn(files, 'copy').mockResolvedValue();
});

it('goes on while other sounds are loaded and an earlier recording ends', async () => {
  const first = await startRecording({ path: '/first.aac' });
  await loadSound('https://x.test/sent.mp3');
  expect(phone.recorders).toMatchObject([{ isRecording: true }]);
  const second = await startRecording({ path: '/second.aac' });
  await first.stop();
  expect(phone.recorders).toMatchObject([{ isRecording: false }, { isRecording: true }]);
  await second.stop();
});

it('stops what plays before it records', async () => {
  const recorders: number[] = [];
  takeTurn(() => recorders.push(phone.recorders.length));
  await (await startRecording({ path: '/first.aac' })).stop();
  expect(recorders).toEqual([0]);
});

it('keeps the screen on until the last recording ends, as phones pause it in the dark', async () => {
  const first = await startRecording({ path: '/first.aac' });
  const second = await startRecording({ path: '/second.aac' });
  await first.stop();
  await vi.waitFor(() => expect(phone.awakeFor.size).toBe(1));
  await second.stop();
  await vi.waitFor(() => expect(phone.awakeFor.size).toBe(0));
});

it('lets the screen go dark after a note that was given up at once', async () => {
  const lock = Promise.withResolvers<void>();
  phone.whenGranted = lock.promise;
  const release = vi.spyOn(phone.awakeFor, 'delete');
  const recording = await startRecording({ path: '/first.aac' });
  await recording.stop();
  lock.resolve();
  await vi.waitFor(() => expect(release).toHaveBeenCalled());
  expect(phone.awakeFor.size).toBe(0);
});

it('gives the recording even if a phone call has begun meanwhile', async () => {
  const recording = await startRecording({ path: '/first.aac' });
  phone.isInCall = true;
  expect(await recording.stop()).toBe('/first.aac');
});

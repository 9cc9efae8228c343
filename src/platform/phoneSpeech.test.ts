import { Platform } from 'react-native';
import { expect, it, vi } from 'vitest';
import { speech } from './speech.ts';

/** Behaves like an iPhone: the recogniser sets an audio mode of its own, and never takes it back. */
const phone = vi.hoisted(() => ({ mode: {} as object, tell: {} as Record<string, () => void> }));
vi.mock('expo-speech-recognition', () => ({
  ExpoSpeechRecognitionModule: {
    requestPermissionsAsync: async () => ({ granted: true }),
    getAudioSessionCategoryAndOptionsIOS: () => phone.mode,
    setCategoryIOS: (mode: object) => {
      phone.mode = mode;
    },
    addListener: (name: string, listener: () => void) => {
      phone.tell[name] = listener;
      return { remove: () => {} };
    },
    start: () => {
      phone.mode = { category: 'playAndRecord', categoryOptions: ['defaultToSpeaker'], mode: 'measurement' };
    },
  },
}));

const films = { category: 'playback', categoryOptions: ['mixWithOthers'], mode: 'default' };
const call = { category: 'playAndRecord', categoryOptions: [], mode: 'videoChat' };

it.each([
  { title: 'videos can be heard', set: null, after: films },
  { title: 'a live class keeps its microphone', set: call, after: call },
])('after a run on an iPhone, $title', async ({ set, after }) => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('ios');
  await speech.start('en-US', {});
  if (set) phone.mode = set;
  phone.tell.end();
  expect(phone.mode).toEqual(after);
});

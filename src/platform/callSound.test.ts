import { PermissionsAndroid } from 'react-native';
import { expect, it, vi } from 'vitest';
import { startCallSound } from './callSound.ts';

const manager = vi.hoisted(() => ({ start: vi.fn(), stop: vi.fn() }));
vi.mock('react-native-incall-manager', () => ({ default: manager }));
vi.mock('./keepAwake', () => ({ keepAwake: { on: async () => {}, off: async () => {} } }));
vi.mock('react-native', () => ({
  Platform: { OS: 'android', Version: 34 },
  PermissionsAndroid: { PERMISSIONS: {}, request: vi.fn() },
}));

it.each([
  { isLeft: false, starts: 1 },
  { isLeft: true, starts: 0 },
])(
  'takes over the sound once the person has answered, unless the class is over: $isLeft',
  async ({ isLeft, starts }) => {
    manager.start.mockReset();
    let answer = (_: 'denied') => {};
    vi.mocked(PermissionsAndroid.request).mockReturnValue(
      new Promise((resolve) => {
        answer = resolve;
      }),
    );
    const end = startCallSound();
    if (isLeft) end();
    answer('denied');
    await new Promise((resolve) => setTimeout(resolve));
    expect(manager.start).toHaveBeenCalledTimes(starts);
  },
);

import { NativeModules } from 'react-native';
import { beforeEach, expect, it, vi } from 'vitest';
import { startCallSound } from './callSound.ts';
import { type PermissionResult, permissions } from './permissions';

const manager = vi.hoisted(() => ({ start: vi.fn(), stop: vi.fn() }));
vi.mock('react-native-incall-manager', () => ({ default: manager }));
vi.mock('react-native', () => ({ Platform: { OS: 'android', Version: 34 }, NativeModules: {} }));

beforeEach(() => {
  vi.clearAllMocks();
  NativeModules.InCallManager = {};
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
    const end = startCallSound();
    if (isLeft) end();
    answer('denied');
    await new Promise((resolve) => setTimeout(resolve));
    expect(manager.start).toHaveBeenCalledTimes(starts);
  },
);

it('leaves the sound alone in an app that was built without the package', () => {
  NativeModules.InCallManager = undefined;
  startCallSound()();
  expect(manager.stop).not.toHaveBeenCalled();
});

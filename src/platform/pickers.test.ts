import { Platform } from 'react-native';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { pickers } from './pickers';

const launch = vi.hoisted(() => vi.fn());
vi.mock('expo-image-picker', () => ({
  CameraType: {},
  UIImagePickerControllerQualityType: {},
  requestCameraPermissionsAsync: async () => ({ granted: true }),
  launchCameraAsync: launch,
}));

beforeEach(() => {
  vi.useFakeTimers();
  launch.mockResolvedValue({ canceled: false, assets: [{ uri: '/a.mp4', type: 'video' }] });
});
afterEach(() => void vi.useRealTimers());

it.each([
  { OS: 'ios', isHeld: true, seconds: 120 },
  { OS: 'android', isHeld: false, seconds: 60 },
] as const)('takes films of $seconds s on $OS, and answers once the window has gone', async (phone) => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue(phone.OS);
  const answered = vi.fn();
  void pickers.openCamera({ mediaType: 'video', durationLimit: 120 }).then(answered);
  await vi.advanceTimersByTimeAsync(400);
  expect(answered).toHaveBeenCalledTimes(phone.isHeld ? 0 : 1);
  await vi.advanceTimersByTimeAsync(400);
  expect(answered).toHaveBeenCalledTimes(1);
  expect(launch.mock.lastCall?.[0].videoMaxDuration).toBe(phone.seconds);
});

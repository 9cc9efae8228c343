import { expect, it, vi } from 'vitest';
import { brightness } from './brightness';

/** Android's apps can have a brightness of their own (`app`); iPhones have only one for all. */
const phone = vi.hoisted(() => ({ OS: 'android', all: 0.3, app: null as number | null }));
vi.mock('react-native', () => ({ Platform: phone }));
vi.mock('expo-brightness', () => ({
  getBrightnessAsync: async () => phone.app ?? phone.all,
  setBrightnessAsync: async (value: number) => {
    phone[phone.OS === 'android' ? 'app' : 'all'] = value;
  },
  restoreSystemBrightnessAsync: async () => {
    if (phone.OS === 'android') phone.app = null;
  },
}));

it.each(['android', 'ios'])('leaves the screen to the phone’s own setting again (%s)', async (system) => {
  Object.assign(phone, { OS: system, all: 0.3, app: null });
  const before = await brightness.get();
  await brightness.set(1);
  expect(await brightness.get()).toBe(1);
  await brightness.restore(before);
  expect(phone).toMatchObject({ all: 0.3, app: null });
});

import { expect, it, vi } from 'vitest';
import { keepAwake } from './keepAwake';

/** Behaves like a phone: only adding the first tag and removing the last one change the screen. */
const phone = vi.hoisted(() => ({ tags: new Set<string>(), isOn: false }));
vi.mock('expo-keep-awake', () => ({
  activateKeepAwakeAsync: async (tag: string) => {
    if (phone.tags.size === 0) phone.isOn = true;
    phone.tags.add(tag);
  },
  deactivateKeepAwake: async (tag: string) => {
    if (phone.tags.delete(tag) && phone.tags.size === 0) phone.isOn = false;
  },
}));

it('restores the screen after other code has turned it on or off', async () => {
  await keepAwake.on('class');
  await keepAwake.on('download');
  phone.isOn = false;
  await keepAwake.renew();
  expect(phone.isOn).toBe(true);

  await keepAwake.off('download');
  const renewed = keepAwake.renew();
  await keepAwake.off('class');
  await renewed;
  expect(phone.isOn).toBe(false);

  phone.isOn = true;
  await keepAwake.renew();
  expect(phone.isOn).toBe(false);
});

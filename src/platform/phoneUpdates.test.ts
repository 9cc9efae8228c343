import { expect, it, vi } from 'vitest';
import { updates } from './updates.ts';

const phone = vi.hoisted(() => ({ isEmbeddedLaunch: false }));
vi.mock('expo-updates', () => ({
  isEnabled: true,
  get isEmbeddedLaunch() {
    return phone.isEmbeddedLaunch;
  },
  checkForUpdateAsync: async () => ({ isAvailable: false, isRollBackToEmbedded: true }),
  fetchUpdateAsync: async () => ({ isNew: false, isRollBackToEmbedded: true }),
  addUpdatesStateChangeListener: () => ({ remove: () => {} }),
  setExtraParamAsync: async () => {},
}));

it('leads from a release that was taken back to the build’s own code, but nobody who runs that already', async () => {
  expect(await updates.check()).toEqual({ label: '', isMandatory: false });
  await updates.download();
  phone.isEmbeddedLaunch = true;
  expect(await updates.check()).toBeNull();
});

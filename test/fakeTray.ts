import { vi } from 'vitest';
import { push } from '../src/platform/push';

/** A phone's tray with notifications about these things. Unit tests run as a browser, which has none. */
export function fakeTray(...about: object[]) {
  const tray = { shown: about };
  vi.spyOn(push, 'cancel').mockImplementation(async (isMeant) => {
    tray.shown = tray.shown.filter((details) => {
      const data = { my_custom_data: JSON.stringify(details) };
      return !isMeant({ messageId: '', data, isLocal: false });
    });
  });
  return tray;
}

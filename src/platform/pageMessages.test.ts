import { afterEach, expect, it, vi } from 'vitest';
import { buildSettings } from './buildSettings';
import { links } from './links';
import { push } from './push';

const { ALLOW_RUN_SETTINGS } = buildSettings;
afterEach(() => {
  buildSettings.ALLOW_RUN_SETTINGS = ALLOW_RUN_SETTINGS;
  window.history.replaceState(null, '', '/');
});

it.each([
  ['true', 'korval://a', 'Hello', 2],
  ['false', null, undefined, 0],
])(
  'obeys address line and posted messages only in a build for tests (%s)',
  async (isAllowed, link, title, heard) => {
    buildSettings.ALLOW_RUN_SETTINGS = isAllowed;
    window.history.replaceState(
      null,
      '',
      `/?link=korval://a&push=${encodeURIComponent('{"title":"Hello"}')}`,
    );
    expect(await links.getLaunchUrl()).toBe(link);
    expect((await push.getLaunchMessage())?.title).toBe(title);

    const listener = vi.fn();
    const endings = [links.subscribe(listener), push.onMessage(listener)];
    for (const data of [{ type: 'korval:link', url: 'korval://b' }, { type: 'korval:push' }]) {
      window.dispatchEvent(new MessageEvent('message', { data, origin: window.location.origin }));
    }
    for (const end of endings) end();
    expect(listener).toHaveBeenCalledTimes(heard);
  },
);

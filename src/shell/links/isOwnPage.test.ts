import { expect, it, vi } from 'vitest';
import { AppHelper } from '../../core/AppHelper';
import { browser } from '../../platform/browser';
import { buildSettings } from '../../platform/buildSettings';
import { links } from '../../platform/links';
import { openOutside, provideOwnPages } from '../../ui/openOutside';
import { isOwnPage } from './isOwnPage';

it.each([
  ['https://learn.example/certificates/5.pdf', true],
  ['https://learn.example/l/careeradvancement', true],
  ['https://learn.example/skill/5', false],
  ['https://live.learn.example/class/5', false],
  ['https://short.example/a1', false],
  ['https://learn.example/classroom/liveprovider/getmeetinglink/30', false],
  ['https://elsewhere.example/', false],
])('opens %s in a browser of its own, as Android would give it back to the app: %s', async (url, isKept) => {
  vi.spyOn(AppHelper, 'getAppDomainUrls').mockReturnValue(['https://learn.example/', 'short.example']);
  vi.spyOn(buildSettings, 'SHORT_LINK_DOMAIN', 'get').mockReturnValue('short.example');
  provideOwnPages(isOwnPage);
  const inBrowser = vi.spyOn(browser, 'open').mockResolvedValue({ type: 'opened' });
  const bySystem = vi.spyOn(links, 'open').mockResolvedValue(true);
  expect(await openOutside(url)).toBe(true);
  expect([inBrowser, bySystem].map(({ mock }) => mock.calls.length)).toEqual(isKept ? [1, 0] : [0, 1]);
  vi.restoreAllMocks();
});

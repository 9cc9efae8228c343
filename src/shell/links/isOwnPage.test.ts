import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { browser } from '../../platform/browser';
import { buildSettings } from '../../platform/buildSettings';
import { links } from '../../platform/links';
import { handOver, openOutside, provideOwnPages } from '../../ui/openOutside';
import * as activities from '../navigation/openActivities';
import { isOwnPage } from './isOwnPage';

beforeEach(() => {
  vi.spyOn(PlatformHelper, 'isAndroidApp').mockReturnValue(true);
  vi.spyOn(AppHelper, 'getAppDomainUrls').mockReturnValue(['https://learn.example/', 'short.example']);
  vi.spyOn(buildSettings, 'SHORT_LINK_DOMAIN', 'get').mockReturnValue('short.example');
  provideOwnPages(isOwnPage);
});
afterEach(() => void vi.restoreAllMocks());

it.each([
  ['https://learn.example/certificates/5.pdf', true],
  ['https://learn.example/l/careeradvancement', true],
  ['https://learn.example/skill/5', false],
  ['https://live.learn.example/class/5', false],
  ['https://short.example/a1', false],
  ['https://learn.example/classroom/liveprovider/getmeetinglink/30', false],
  ['https://elsewhere.example/', false],
])('opens %s in a browser of its own, as Android would give it back to the app: %s', async (url, isKept) => {
  const inBrowser = vi.spyOn(browser, 'open').mockResolvedValue({ type: 'opened' });
  const bySystem = vi.spyOn(links, 'open').mockResolvedValue(true);
  expect(await openOutside(url)).toBe(true);
  expect([inBrowser, bySystem].map(({ mock }) => mock.calls.length)).toEqual(isKept ? [1, 0] : [0, 1]);
});

it('gives Android no link back that would close a quiz, even where there is no browser', async () => {
  vi.spyOn(activities, 'openActivities').mockReturnValue([{}]);
  const inBrowser = vi.spyOn(browser, 'open').mockResolvedValue(null);
  const bySystem = vi.spyOn(links, 'open').mockResolvedValue(true);
  expect(await handOver('https://learn.example/skill/5')).toBe(false);
  expect([inBrowser, bySystem].map(({ mock }) => mock.calls.length)).toEqual([1, 0]);
});

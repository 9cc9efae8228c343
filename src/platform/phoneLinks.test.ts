import { beforeEach, expect, it, vi } from 'vitest';
import { browser } from './browser.ts';
import { links } from './links.ts';

const tried: string[] = [];
const stored = vi.hoisted(() => ({ link: null as string | null }));
vi.mock('expo-linking', () => ({ getLinkingURL: () => stored.link }));
const phone = vi.hoisted(() => ({ browsers: {}, openBrowser: vi.fn() }));
vi.mock('expo-web-browser', () => ({
  getCustomTabsSupportingBrowsersAsync: async () => phone.browsers,
  openBrowserAsync: phone.openBrowser,
}));
vi.mock('react-native', () => ({
  Platform: { OS: 'android' },
  Linking: {
    openURL: async (url: string) => {
      tried.push(url);
      if (!url.startsWith('https:')) throw new Error('No app takes this');
    },
  },
}));
beforeEach(() => void tried.splice(0));

const fallback = 'S.browser_fallback_url=https%3A%2F%2Fx.test%2Fget%3Fa%3D1';

it.each([
  ['intent://join/5?a=b#Intent;scheme=meet;package=com.meet;end', ['meet://join/5?a=b'], false],
  [`intent://join/5#Intent;scheme=meet;${fallback};end`, ['meet://join/5', 'https://x.test/get?a=1'], true],
  [`intent:#Intent;action=SCAN;${fallback};end`, ['https://x.test/get?a=1'], true],
  ['intent://own/session#Intent;scheme=content;S.browser_fallback_url=file%3A%2F%2F%2Fa;end', [], false],
  ['mailto:a@x.test', ['mailto:a@x.test'], false],
  ['https://x.test\\@y.test/', ['https://x.test/@y.test/'], true],
])('opens what a page’s link for Android stands for: %s', async (url, addresses, isOpened) => {
  expect(await links.open(url)).toBe(isOpened);
  expect(tried).toEqual(addresses);
});

it('finds the link that Android stores only after the app’s code has started', async () => {
  const launchUrl = links.getLaunchUrl();
  await Promise.resolve();
  stored.link = 'https://learn.example/journey/5';
  expect(await launchUrl).toBe(stored.link);
});

it.each([
  [{ preferredBrowserPackage: 'tabs', browserPackages: ['plain', 'tabs'] }, [['tabs']]],
  // An app's own address without a browser's name would come back to the app.
  [{ preferredBrowserPackage: null, browserPackages: ['plain'] }, [['plain']]],
  [{ defaultBrowserPackage: 'chosen', browserPackages: ['plain', 'chosen'] }, [['chosen']]],
  [{ preferredBrowserPackage: null, browserPackages: [] }, []],
])('names the browser that Android has to take: %o', async (browsers, named) => {
  Object.assign(phone, { browsers });
  phone.openBrowser.mockReset().mockResolvedValue({ type: 'opened' });
  await browser.open('https://learn.example/skill/5');
  expect(phone.openBrowser.mock.calls.map(([, options]) => [options.browserPackage])).toEqual(named);
});

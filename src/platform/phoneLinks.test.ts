import { beforeEach, expect, it, vi } from 'vitest';
import { links } from './links.ts';

const tried: string[] = [];
const stored = vi.hoisted(() => ({ link: null as string | null }));
vi.mock('expo-linking', () => ({ getLinkingURL: () => stored.link }));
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

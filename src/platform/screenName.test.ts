import { expect, it, vi } from 'vitest';
import { announce } from './announce';
import { screenName } from './screenName.ts';

vi.mock('./announce', () => ({ announce: vi.fn() }));

it('phones say the title of each screen once, whenever it comes, and of tabs none', () => {
  const shown: [key: string, title?: string, isTab?: boolean][] = [
    ['home', 'Home', true],
    ['calendar', 'Calendar'],
    ['calendar', 'Calendar 2026'],
    ['module'],
    ['module', 'First aid'],
    ['chat'],
    // The title is there before the news that its screen is in front again.
    ['calendar', 'Calendar'],
    ['calendar', 'Calendar'],
    ['chat'],
    ['home', 'Home', true],
  ];
  for (const [key, title, isTab = false] of shown) {
    screenName.show({ key, title, isTab, appName: 'Korval', isNew: false });
  }
  expect(vi.mocked(announce).mock.calls.flat()).toEqual(['Calendar', 'First aid', 'Calendar']);
});

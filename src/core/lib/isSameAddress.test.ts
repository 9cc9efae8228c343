import { expect, it } from 'vitest';
import { isSameAddress } from './isSameAddress';

it.each([
  ['https://x.test/a[1]|b?c={d}', 'https://x.test/a%5B1%5D%7Cb?c=%7Bd%7D', true],
  ['file:///a b/index.html', 'file:///a%20b/index.html', true],
  ['https://x.test/a', 'https://x.test/a?b', false],
])('knows a page again by the address that a phone gives it: %s, %s', (asked, shown, isSame) => {
  expect(isSameAddress(asked, shown)).toBe(isSame);
});

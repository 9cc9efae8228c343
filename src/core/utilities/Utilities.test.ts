import { expect, it } from 'vitest';
import { processorTime } from '../../../test/processorTime';
import { session } from '../session/session';
import { Utilities } from './Utilities';

it.each([
  [59_500, '01:00'],
  [0, '00:00'],
  [7_627_000, '127:07'],
])('writes %i ms as %s', (milliseconds, text) => {
  expect(Utilities.formatToTimeString(milliseconds)).toBe(text);
});

it.each([
  ['<p onClick="x">', '<p on click="x">'],
  [
    '<v ondurationchange=x oncontextmenu=y ONONLINE=z>',
    '<v on durationchange=x on contextmenu=y on online=z>',
  ],
  ['a<script\nsrc="x">b</script>c', 'a bc'],
  ['<A href="JavaScript:x()">javascript:</a>', '<A href="javascript :x()">javascript:</a>'],
  ['We go on, clicking.', 'We go on, clicking.'],
  [
    '<img src="data:image/png;base64,AoncutA+ONLOAD/AA==" onload="x">',
    '<img src="data:image/png;base64,AoncutA+ONLOAD/AA==" on load="x">',
  ],
  ['<img alt="a"data:image/png;base64,A/onload="x">', '<img alt="a"data:image/png;base64,A/on load="x">'],
])('disarms the markup in %s', (html, safe) => {
  expect(Utilities.sanitizeForXSS(html)).toBe(safe);
});

it.each(['<a ', '<script', '<a   \t'])('is done at once with a long text of "%s"', (start) => {
  const text = start.repeat(500_000 / start.length);
  const since = processorTime();
  expect(Utilities.sanitizeForXSS(text)).toBe(text);
  expect(processorTime() - since).toBeLessThan(1000);
});

it('writes numbers as ordinal words', () => {
  expect([0, 19, 21, 40, 99].map(Utilities.stringifyNumber)).toEqual([
    'zeroth',
    'nineteenth',
    'twenty-first',
    'fortieth',
    'ninety-ninth',
  ]);
});

it('fills placeholders in addresses, with the access token for the own servers only', () => {
  session.setApiUrl({ apiUrl: 'https://api.korval.test/' });
  session.storeUserToken('se cret');
  session.setAppUser({ firstName: 'A&B', userId: 7, applicationSettings: [] } as any);
  const query = '?n={firstName}&l={lastName}&i={userId}&t={accessToken}';
  const filled = '?n=A%26B&l=&i=7&t=';
  expect(Utilities.replaceUrlParameters(`https://api.korval.test/x${query}`)).toBe(
    `https://api.korval.test/x${filled}se%20cret`,
  );
  expect(Utilities.replaceUrlParameters(`https://elsewhere.test/${query}`)).toBe(
    `https://elsewhere.test/${filled}`,
  );
});

import { expect, it } from 'vitest';
import { signInWith } from '../../../../test/signInWith';
import { AppHelper } from '../../../core/AppHelper';
import { fillWebLink } from './fillWebLink';

const fill = (query: string) => {
  signInWith({}, { firstName: 'Åse {userId}', email: null, userId: 5, dbPointer: 'N & D' });
  return fillWebLink(`https://x.org/?${query}`, AppHelper.getAppUser()).split('?')[1];
};

it.each([
  ['a=1', 'a=1'],
  ['n={firstName}&m={userEmail}', 'n=%C3%85se%20%7BuserId%7D&m='],
  ['a={userId}&b={userId}&c={userId}', 'a=5&b=5&c={userId}'],
  ['d={dbPointer}&t={accessToken}', 'd=N%20%26%20D&t={accessToken}'],
])('fills %s', (query, expected) => {
  expect(fill(query)).toBe(expected);
});

it('creates a new access key each time', () => {
  expect(fill('{access_key}')).not.toBe(fill('{access_key}'));
});

import { expect, it } from 'vitest';
import { containsText } from './containsText';

it.each([
  ['Français', 'francais', true],
  ['Francais', 'FRANÇ ', true],
  ['Łukasz  Sørensen', 'lukasz sorensen', true],
  ['Đặng', 'dang', true],
  ['IŞIK', 'ışık', true],
  ['Weißmann', 'WEISS', true],
  ['أحمد', 'احمد', true],
  ['مُحَمَّد', 'محمد', true],
  // The marks are not in the order that `normalize` gives them.
  ['ก\u0e48\u0e38', 'ก\u0e48', true],
  ['की', 'कि', false],
  [null, 'a', false],
])('looks in %j for %j', (text, typed, isFound) => {
  expect(containsText(text, typed)).toBe(isFound);
});

import { expect, it, vi } from 'vitest';
import { layoutDirection } from '../../platform/layoutDirection';
import { fillTerms } from './fillTerms';

it.each([
  [true, 'Knots', '\u2068Knots\u2069 اكتملت'],
  [true, 'عقد', 'عقد اكتملت'],
  [false, 'Knots', 'Knots اكتملت'],
])(
  'keeps Latin names from turning the order of a right-to-left sentence (%s, %s)',
  (isRTL, name, sentence) => {
    vi.spyOn(layoutDirection, 'isRTL').mockReturnValue(isRTL);
    expect(fillTerms('%name% اكتملت', { name })).toBe(sentence);
  },
);

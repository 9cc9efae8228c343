import { expect, it } from 'vitest';
import { isInappropriate } from './isInappropriate';

it.each([
  ['What an ASSHOLE!', true],
  ['Holy shit, you bastards.', true],
  ['A trap for drug smugglers.', false],
  ['The rigger checks the flange, for everybody’s welfare.', false],
  ['Pass the classic assessment in Scunthorpe.', false],
  ['Strip the cable, then screw the plate on.', false],
])('judges whole words: %s', (text, isHurtful) => {
  expect(isInappropriate(text)).toBe(isHurtful);
});

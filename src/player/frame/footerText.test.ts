import { expect, it } from 'vitest';
import { footerText } from './footerText';

const own = { activity: { markAsComplete: 'Done', updatedNextActivity: 'Go on' } };
const third = { currentActivityIndex: 2, totalNoOfActivities: 5, isGoBackToListing: false };
const last = { ...third, currentActivityIndex: 4 };

it.each([
  [third, 'Next activity (4/5)', true],
  [{ ...third, updatedFooterLabel: own }, 'Go on (4/5)', true],
  [{ ...third, updatedFooterLabel: own, isGoBackToListing: true }, 'Done', false],
  [{ ...third, isGoBackToListing: true }, 'Back to activities', false],
  [last, 'Back to activities', false],
  [{ ...last, updatedFooterLabel: own }, 'Done', false],
  [{ ...last, updatedFooterLabel: own, completedFooter: true }, 'Back to activities', false],
])('with %j, the button says %s', (options, text, leadsOn) =>
  expect(footerText(options)).toEqual({ text, leadsOn }),
);

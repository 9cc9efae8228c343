import { fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { AdaptiveJourneyModule } from '../AdaptiveJourneyModule';
import { JourneyModule } from '../JourneyModule';
import { LearningItemType } from '../journeyTypes';
import { JourneyEvaluationRowItem } from './JourneyEvaluationRowItem';
import { JourneyModuleRowItem } from './JourneyModuleRowItem';

vi.mock('@react-navigation/native', async (original) => ({
  ...(await original<object>()),
  useNavigation: () => ({}),
}));

beforeEach(() => signInWith({}));

const done = { isComplete: true, completedOn: '2026-03-01', completionPercentage: 100 };

it('disables the button of a locked module, and folds a finished one', () => {
  const module = new JourneyModule({ id: 5, moduleType: 1, name: 'Wind', completionPercentage: 0 });
  const { rerender } = render(<JourneyModuleRowItem isStandardJourney isLocked item={module} />);
  expect(screen.getByRole('button', { name: 'Start: Wind' }).getAttribute('aria-disabled')).toBe('true');

  const finished = new JourneyModule({ id: 6, moduleType: 1, name: 'Sea', ...done });
  rerender(<JourneyModuleRowItem isStandardJourney key="done" item={finished} />);
  const again = screen.getByText('View');
  expect(again.closest('[inert]')).not.toBeNull();
  fireEvent.click(screen.getByRole('button', { name: 'View more: Sea' }));
  expect(again.closest('[inert]')).toBeNull();
});

it('unfolds a finished module that has to be done again', () => {
  const record = { id: 6, moduleType: 1, name: 'Sea' };
  const { rerender } = render(
    <JourneyModuleRowItem isStandardJourney item={new JourneyModule({ ...record, ...done })} />,
  );
  const item = new JourneyModule({ ...record, completionPercentage: 0 });
  rerender(<JourneyModuleRowItem isStandardJourney item={item} />);
  expect(screen.getByRole('button', { name: 'Start: Sea' }).closest('[inert]')).toBeNull();
});

it('shows how much of an article has been read, in a standard journey, too', () => {
  const half = { isEnrolled: true, percentageCompletion: 40 };
  const item = new AdaptiveJourneyModule({ id: 'c7', title: 'Tides', ...half });
  render(<JourneyModuleRowItem isStandardJourney item={item} />);
  expect(screen.getByText('In progress · 40%')).toBeTruthy();
});

const yesterday = new Date(Date.now() - 86_400_000).toISOString();

it.each([
  ['not yet sent', {}, true],
  [
    'waiting for the learner, though a colleague has answered',
    { selfCount: 1, peerCount: 1, peerCompletedCount: 1 },
    true,
  ],
  ['answered by the learner', { selfCount: 1, selfCompletedCount: 1, peerCount: 1 }, false],
  ['a survey past its day', { evaluationType: 3, evaluationDueDate: yesterday }, false],
])(
  'offers feedback that is %s: %o',
  (_, { evaluationType = 2, evaluationDueDate, ...counts }: any, isOffered) => {
    const userCompletion = Object.keys(counts).length > 0 ? JSON.stringify(counts) : undefined;
    const learningItemType = LearningItemType.EVALUATION;
    const item = {
      evaluationName: 'You',
      learningItemType,
      evaluationType,
      evaluationDueDate,
      userCompletion,
    };
    render(<JourneyEvaluationRowItem isFirst isLocked={false} isDripJourney={false} item={item} />);
    expect(screen.queryByRole('button', { name: 'Start: You' }) !== null).toBe(isOffered);
  },
);

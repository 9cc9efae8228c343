import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { AdaptiveJourneyModule } from '../AdaptiveJourneyModule';
import { JourneyModuleGroupView } from './JourneyModuleGroupView';

vi.mock('@react-navigation/native', async (original) => ({
  ...(await original<object>()),
  useNavigation: () => ({}),
}));

const done = { isComplete: true, completedOn: '2026-03-01', completionPercentage: 100 };
const item = (id: number, name: string, progress: object = done) =>
  new AdaptiveJourneyModule({ id, moduleType: 1, name, ...progress });

it('keeps its rows, and what was pressed in them, once they have unfolded', async () => {
  signInWith({});
  const { rerender } = render(
    <JourneyModuleGroupView groups={[item(1, 'Wind'), item(2, 'Sea')]} isAllModulesCompleted />,
  );
  expect(screen.queryByText('Wind')).toBeNull();
  const stack = screen.getByText(/^View 2/);
  fireEvent.click(stack);
  fireEvent.click(stack);
  const row = screen.getByText('Wind');
  const toggle = screen.getByRole('button', { name: 'View more: Wind' });
  fireEvent.click(toggle);
  await vi.waitFor(() => expect(screen.queryByText(/^View 2/)).toBeNull());
  expect(row.isConnected).toBe(true);
  expect(toggle.getAttribute('aria-expanded')).toBe('true');

  const groups = [item(3, 'Ice'), item(1, 'Wind', { completionPercentage: 40 })];
  act(() => rerender(<JourneyModuleGroupView groups={groups} isAllModulesCompleted={false} />));
  expect(row.isConnected).toBe(true);
  expect(screen.getByRole('button', { name: 'Continue: Wind' })).toBeTruthy();
  expect(screen.queryByText('Sea')).toBeNull();
  expect(screen.getByText('Ice')).toBeTruthy();
});

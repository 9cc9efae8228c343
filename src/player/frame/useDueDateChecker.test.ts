import { renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AppEvents } from '../../core/events/AppEvents';
import { refreshEvents } from '../../core/events/refreshEvents';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { useDueDateChecker } from './useDueDateChecker';

const show = vi.fn<typeof AppAlert.show>();
beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2026-05-04T12:00:00') });
  show.mockReset();
  vi.spyOn(AppAlert, 'show').mockImplementation(show);
});
afterEach(() => void vi.useRealTimers());

const open = (given: object = {}) =>
  renderHook((props: object) =>
    useDueDateChecker({
      moduleDueDate: '2026-05-04T12:00:05',
      isDueLockNeeded: true,
      isCompleted: false,
      leave: vi.fn(),
      ...given,
      ...props,
    }),
  );

it('locks the module once, at the first check after its due date', () => {
  const calls: unknown[] = [];
  vi.spyOn(AppEvents, 'fire').mockImplementation((...[name]) => void calls.push(name));
  const { rerender } = open({ leave: () => calls.push('left') });
  vi.advanceTimersByTime(4000);
  rerender({ isCompleted: true });
  expect(show).not.toHaveBeenCalled();
  vi.advanceTimersByTime(10_000);
  expect(show).toHaveBeenCalledTimes(1);
  const [{ message, onNeutral }] = show.mock.calls[0];
  expect(message).toContain('4th May, 26');
  onNeutral?.();
  expect(calls).toEqual(['left', ...refreshEvents.closedModule]);
});

it.each([
  ['is completed', { isCompleted: true }],
  ['does not lock', { isDueLockNeeded: false }],
  ['has no due date', { moduleDueDate: '' }],
])('never locks a module that %s', (_, given) => {
  open(given);
  vi.advanceTimersByTime(60_000);
  expect(show).not.toHaveBeenCalled();
});

it('stops checking when the activity closes', () => {
  open().unmount();
  vi.advanceTimersByTime(60_000);
  expect(show).not.toHaveBeenCalled();
});

import { act, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { TimerWithLabel } from './TimerWithLabel';

const device = vi.hoisted(() => ({ listeners: new Set<(state: string) => void>() }));
vi.mock('../../../platform/appState', () => ({
  appState: {
    current: () => 'active',
    subscribe: (listener: (state: string) => void) => {
      device.listeners.add(listener);
      return () => device.listeners.delete(listener);
    },
  },
}));

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const show = (remainingTimeInSeconds: number) => {
  const onComplete = vi.fn();
  render(
    <TimerWithLabel canShowLabel totalLimitInSeconds={600} {...{ remainingTimeInSeconds, onComplete }} />,
  );
  return onComplete;
};
const returnToApp = () =>
  act(() => {
    for (const tell of device.listeners) tell('active');
  });

it('counts the time in the background, and reports the end once', () => {
  const onComplete = show(125);
  expect(screen.getByText('02:05')).toBeTruthy();
  act(() => vi.advanceTimersByTime(1000));
  expect(screen.getByText('02:04')).toBeTruthy();
  // In the background, the clock continues, but timers stop.
  vi.setSystemTime(Date.now() + 90_000);
  returnToApp();
  expect(screen.getByText('00:34')).toBeTruthy();
  vi.setSystemTime(Date.now() + 90_000);
  returnToApp();
  returnToApp();
  act(() => vi.advanceTimersByTime(5000));
  expect(screen.getByText('00:00')).toBeTruthy();
  expect(onComplete).toHaveBeenCalledOnce();
});

it('gives no extra time when the clock is set back', () => {
  show(125);
  vi.setSystemTime(Date.now() - 3_600_000);
  act(() => vi.advanceTimersByTime(5000));
  expect(screen.getByText('02:00')).toBeTruthy();
});

it('ends at once when no time is left', () => {
  expect(show(0)).toHaveBeenCalledOnce();
});

import { act, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { CountDownTimer } from './CountDownTimer';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const wait = (milliseconds: number) => act(() => void vi.advanceTimersByTime(milliseconds));
const shown = () => screen.getByRole('timer').textContent;

test('counts down to 00:00, and reports the end once', () => {
  const done = vi.fn();
  render(<CountDownTimer countDownDuration={61_000} onCountDownComplete={done} />);
  expect(shown()).toBe('01:01');
  wait(1000);
  expect(shown()).toBe('01:00');
  wait(59_000);
  expect([shown(), done.mock.calls.length]).toEqual(['00:01', 0]);
  wait(5000);
  expect([shown(), done.mock.calls.length]).toEqual(['00:00', 1]);
});

test('time spent in the background counts, time spent paused does not', () => {
  const timer = (isPaused: boolean) => (
    <CountDownTimer countDownDuration={60_000} canPauseCountDown={isPaused} />
  );
  const { rerender } = render(timer(false));
  vi.setSystemTime(Date.now() + 20_400);
  wait(1000);
  expect(shown()).toBe('00:39');
  rerender(timer(true));
  wait(10_000);
  rerender(timer(false));
  wait(1000);
  expect(shown()).toBe('00:38');
});

test('setting the device’s clock back gives no extra time', () => {
  render(<CountDownTimer countDownDuration={60_000} />);
  vi.setSystemTime(Date.now() - 3_600_000);
  wait(5000);
  expect(shown()).toBe('00:55');
});

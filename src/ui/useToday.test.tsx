import { act, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { appState } from '../platform/appState';
import { useNow } from './useNow';
import { useToday } from './useToday';

const listeners = new Set<(state: string) => void>();

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2026, 2, 5, 23, 30) });
  vi.spyOn(appState, 'subscribe').mockImplementation((listener) => {
    listeners.add(listener);
    return () => listeners.delete(listener);
  });
});
afterEach(() => void vi.useRealTimers());

const Day = () => useToday();
const shown = () => document.body.textContent;

it('re-renders at midnight, and when the app comes back on another day', () => {
  const { unmount } = render(<Day />);
  expect(screen.getByText('2026-03-05')).toBeTruthy();
  act(() => vi.advanceTimersByTime(31 * 60_000));
  expect(shown()).toBe('2026-03-06');
  // Timers stop while the app is in the background.
  vi.setSystemTime(new Date(2026, 2, 9, 7));
  act(() => {
    for (const tell of listeners) tell('active');
  });
  expect(shown()).toBe('2026-03-09');
  act(() => vi.advanceTimersByTime(17 * 3_600_000));
  expect(shown()).toBe('2026-03-10');
  unmount();
  expect([listeners.size, vi.getTimerCount()]).toEqual([0, 0]);
});

const drawn: string[] = [];
const Since = ({ minute }: { minute: number }) => {
  const text = useNow(() => (new Date().getMinutes() >= minute ? 'begun' : 'to come'));
  drawn.push(`${minute} ${text}`);
  return text;
};

it('re-renders each minute what reads otherwise by then, and nothing else', () => {
  render([31, 59].map((minute) => <Since key={minute} minute={minute} />));
  act(() => vi.advanceTimersByTime(60_000));
  expect(drawn).toEqual(['31 to come', '59 to come', '31 begun']);
});

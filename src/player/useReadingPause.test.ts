import { act, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { useReadingPause } from './useReadingPause';

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

it('pauses whenever more of a question is revealed, but not for what was revealed on an earlier visit', () => {
  const { result, rerender } = renderHook(([revealed, question]) => useReadingPause(revealed, question), {
    initialProps: [0, 1],
  });
  const pausesAt = (revealed: number, question: number) => {
    rerender([revealed, question]);
    const isPaused = result.current;
    act(() => vi.advanceTimersByTime(1000));
    return [isPaused, result.current];
  };
  expect(pausesAt(1, 1)).toEqual([true, false]);
  expect(pausesAt(2, 1)).toEqual([true, false]);
  expect(pausesAt(0, 2)).toEqual([false, false]);
  expect(pausesAt(1, 1)).toEqual([false, false]);
});

import { renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { PlatformHelper } from '../core/device/PlatformHelper';
import { useCorrectedSend } from './useCorrectedSend';

it('sends once for a double tap on an iPhone, and again for a later press', () => {
  vi.useFakeTimers();
  vi.spyOn(PlatformHelper, 'isIosApp').mockReturnValue(true);
  const send = vi.fn();
  const { result } = renderHook(() => useCorrectedSend({ current: null }, send));
  const pressAfter = (pause: number) => {
    vi.advanceTimersByTime(pause);
    result.current();
  };
  pressAfter(0);
  pressAfter(200);
  vi.advanceTimersByTime(200);
  expect(send).toHaveBeenCalledTimes(1);
  pressAfter(200);
  vi.advanceTimersByTime(200);
  expect(send).toHaveBeenCalledTimes(2);
});

import { renderHook } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { LogHelper } from '../../core/telemetry/LogHelper';
import { useTrackLoadingTime } from './useTrackLoadingTime';

afterEach(() => vi.useRealTimers());

it('logs the seconds since the last record, without full minutes', async () => {
  vi.useFakeTimers();
  const log = vi.spyOn(LogHelper, 'logInfo').mockResolvedValue();
  const { result } = renderHook(useTrackLoadingTime);
  for (const [milliseconds, timeTaken] of [
    [65_240, 5.2],
    [59_960, 60],
    [4_260, 4.3],
  ]) {
    await vi.advanceTimersByTimeAsync(milliseconds);
    const record = { module: 'LANDING PAGE' };
    result.current.endTrackLoadingTime(record);
    expect(record).toEqual({ module: 'LANDING PAGE', timeTaken });
    expect(log).toHaveBeenLastCalledWith(record);
    await vi.advanceTimersByTimeAsync(0);
  }
});

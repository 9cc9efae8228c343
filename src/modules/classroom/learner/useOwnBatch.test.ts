import { act, renderHook, waitFor } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { LearnerModule } from '../../../models/module/LearnerModule';
import { useOwnBatch } from './useOwnBatch';

const server = fakeServer();
afterEach(() => void vi.useRealTimers());

it('has the newest link of each session as it begins', async () => {
  vi.useFakeTimers({ now: new Date(2026, 2, 5, 9, 30), shouldAdvanceTime: true });
  signInWith({}, { userId: 7 });
  const change = (joinUrl: string) =>
    server.answer('getModuleBatchesAndDetail', {
      moduleBatch: [
        {
          batchId: 1,
          iltBatchSessions: [10, 14].map((hour) => ({
            sessionStartDate: new Date(2026, 2, 5, hour).toISOString(),
            joinUrl,
          })),
        },
      ],
    });
  const module = new LearnerModule({ moduleId: 5, batchInfo: { batchId: 1 } });
  change('first');
  const { result } = renderHook(() => useOwnBatch(module, []));
  const link = () => result.current.batches[0]?.iltBatchSessions[0].joinUrl;
  await waitFor(() => expect(link()).toBe('first'));
  for (const [joinUrl, hours] of [
    ['second', 1],
    ['third', 4],
  ] as const) {
    change(joinUrl);
    act(() => vi.advanceTimersByTime(hours * 3_600_000));
    await waitFor(() => expect(link()).toBe(joinUrl));
  }
  const asked = () => server.lines().filter((line) => line.includes('getModuleBatchesAndDetail'));
  await act(async () => vi.advanceTimersByTime(3_600_000));
  expect(asked()).toHaveLength(3);
});

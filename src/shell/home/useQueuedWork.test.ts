import { renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import { appState } from '../../platform/appState';
import { network } from '../../platform/network';
import { useQueuedWork } from './useQueuedWork';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('retries what is left in the offline queue at growing intervals and when the app is opened, and sends new work at once', async () => {
  signInWith({}, { allowOffline: () => true });
  const send = vi.spyOn(OfflineHelper, 'syncAnalytics').mockResolvedValue();
  const isLeft = vi.spyOn(OfflineHelper, 'hasQueuedWork').mockResolvedValue(true);
  let connect = (_: boolean) => {};
  vi.spyOn(network, 'subscribe').mockImplementation((listener) => {
    connect = (isConnected) => listener({ isConnected, type: 'wifi' });
    return () => undefined;
  });
  let openApp = () => {};
  vi.spyOn(appState, 'subscribe').mockImplementation((listener) => {
    openApp = () => listener('active');
    return () => undefined;
  });
  const { unmount } = renderHook(useQueuedWork);
  const triesIn = async (seconds: number) => {
    send.mockClear();
    await vi.advanceTimersByTimeAsync(seconds * 1000);
    return send.mock.calls.length;
  };
  AppEvents.fire('offline:queued');
  expect(await triesIn(60)).toBe(0);
  connect(true);
  expect([await triesIn(60), await triesIn(60), await triesIn(60)]).toEqual([2, 1, 0]);
  openApp();
  expect(await triesIn(6)).toBe(1);
  isLeft.mockResolvedValue(false);
  AppEvents.fire('offline:queued');
  expect([await triesIn(6), await triesIn(3600)]).toEqual([1, 0]);
  openApp();
  expect(await triesIn(60)).toBe(0);
  AppEvents.fire('offline:queued');
  unmount();
  expect(await triesIn(60)).toBe(0);
});

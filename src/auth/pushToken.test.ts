import { afterEach, expect, it, vi } from 'vitest';
import { push } from '../platform/push';
import { getFCMToken } from './pushToken';

afterEach(() => vi.useRealTimers());

it('gives up on a push service that never answers, but waits while people decide about notifications', async () => {
  vi.useFakeTimers();
  const getToken = vi.spyOn(push, 'getToken').mockReturnValue(new Promise(() => {}));
  const blocked = getFCMToken();
  await vi.advanceTimersByTimeAsync(5000);
  expect(await blocked).toBe('');

  getToken.mockResolvedValue('address');
  vi.spyOn(push, 'requestPermission').mockImplementation(
    () => new Promise((resolve) => setTimeout(() => resolve(true), 20_000)),
  );
  const asked = getFCMToken();
  await vi.advanceTimersByTimeAsync(20_000);
  expect(await asked).toBe('address');
});

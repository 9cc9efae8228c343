import { afterEach, expect, it, vi } from 'vitest';
import { LogHelper } from '../../core/telemetry/LogHelper';
import { abortError } from '../../platform/abortError';
import { logUncaught } from './logUncaught';

afterEach(() => vi.useRealTimers());

it('logs each fault once a minute, and ten faults in all', () => {
  vi.useFakeTimers();
  const log = vi.spyOn(LogHelper, 'logError').mockResolvedValue();
  const failInTimer = (time: number) => logUncaught(new Error(`Nothing at ${time}`));
  for (let time = 0; time < 20; time++) failInTimer(time);
  expect(log).toHaveBeenCalledTimes(1);
  for (let status = 500; status < 520; status++) logUncaught({ status, statusText: '', responseText: '' });
  expect(log).toHaveBeenCalledTimes(10);
  vi.advanceTimersByTime(60_000);
  logUncaught(abortError('The person has left'));
  failInTimer(60);
  expect(log).toHaveBeenCalledTimes(11);
});

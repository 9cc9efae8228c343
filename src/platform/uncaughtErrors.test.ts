import { expect, it, vi } from 'vitest';
import { outliveErrors } from './uncaughtErrors.ts';

it('logs an uncaught error instead of passing it on to the system, which would end the app', () => {
  const end = vi.fn();
  let handle = end;
  vi.stubGlobal('ErrorUtils', {
    getGlobalHandler: () => handle,
    setGlobalHandler: (next: typeof end) => {
      handle = next;
    },
  });
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const log = vi.fn();
  // Android may open the app's window again while its code keeps running.
  outliveErrors(log);
  outliveErrors(log);
  const error = new Error('in a timer');
  handle(error, true);
  expect(log.mock.calls).toEqual([[error]]);
  expect(end).not.toHaveBeenCalled();
  vi.unstubAllGlobals();
});

import { expect, it, vi } from 'vitest';
import { watchErrors } from './uncaughtErrors';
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

it('hands over what nothing has caught in a browser, except remarks about the layout', () => {
  const log = vi.fn();
  watchErrors(log);
  const error = new Error('in a timer');
  window.dispatchEvent(new ErrorEvent('error', { error }));
  window.dispatchEvent(new ErrorEvent('error', { message: 'ResizeObserver loop' }));
  window.dispatchEvent(Object.assign(new Event('unhandledrejection'), { reason: 'refused' }));
  expect(log.mock.calls).toEqual([[error], ['refused']]);
});

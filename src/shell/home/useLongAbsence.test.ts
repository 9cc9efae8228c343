import { act, renderHook } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { AppEvents } from '../../core/events/AppEvents';
import { session } from '../../core/session/session';
import { appState } from '../../platform/appState';
import { useLongAbsence } from './useLongAbsence';

afterEach(() => void vi.useRealTimers());

/** Returns a function that reports a state of the app. */
function watchApp() {
  vi.useFakeTimers();
  let report: (state: string) => void = () => {};
  vi.spyOn(appState, 'subscribe').mockImplementation((listener) => {
    report = listener;
    return () => {};
  });
  return (state: string) => report(state);
}

it('reloads lists after more than half an hour away, and the number of notifications each time, once there is a connection', () => {
  const report = watchApp();
  const hear = vi.fn();
  const countNotices = vi.fn();
  AppEvents.bind('refreshTodo', hear);
  AppEvents.bind('inappnotification:refresh', countNotices);
  renderHook(useLongAbsence);
  const leaveFor = (minutes: number) =>
    act(() => {
      report('background');
      vi.advanceTimersByTime(minutes * 60_000);
      // iOS also reports "inactive" on the way back to the app.
      report('inactive');
      report('active');
    });
  // A glance at the Control Centre.
  act(() => ['inactive', 'active'].forEach(report));
  expect(countNotices).not.toHaveBeenCalled();
  leaveFor(29);
  expect(hear).not.toHaveBeenCalled();
  expect(countNotices).toHaveBeenCalledTimes(1);
  leaveFor(31);
  expect(hear).toHaveBeenCalledTimes(1);
  act(() => session.setOnlineStatus(false));
  leaveFor(600);
  leaveFor(1);
  expect(hear).toHaveBeenCalledTimes(1);
  act(() => session.setOnlineStatus(true));
  expect(hear).toHaveBeenCalledTimes(2);
  expect(countNotices).toHaveBeenCalledTimes(3);
  AppEvents.unbind('refreshTodo', hear);
  AppEvents.unbind('inappnotification:refresh', countNotices);
});

it.each([
  ['nothing', []],
  ['the sleep, once it is over', ['background', 'active']],
])(
  'reloads lists once after a night in front of a sleeping computer whose browser reports %s',
  (_, states) => {
    const report = watchApp();
    const hear = vi.fn();
    AppEvents.bind('refreshTodo', hear);
    renderHook(useLongAbsence);
    act(() => vi.advanceTimersByTime(3 * 3_600_000));
    expect(hear).not.toHaveBeenCalled();
    vi.setSystemTime(Date.now() + 8 * 3_600_000);
    for (const state of states) act(() => report(state));
    act(() => vi.advanceTimersByTime(3 * 60_000));
    for (const state of states) act(() => report(state));
    expect(hear).toHaveBeenCalledTimes(1);
    AppEvents.unbind('refreshTodo', hear);
  },
);

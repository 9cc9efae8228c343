import { act, renderHook } from '@testing-library/react';
import { expect, it, onTestFinished, vi } from 'vitest';
import { AppEvents } from '../../core/events/AppEvents';
import { appState } from '../../platform/appState';
import { refreshOnReturn } from './refreshOnReturn';
import { useLongAbsence } from './useLongAbsence';

it.each([5, 60])('reloads lists once after %i minutes in a class outside the app', (minutes) => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const listeners = new Set<(state: string) => void>();
  vi.spyOn(appState, 'subscribe').mockImplementation((listener) => {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  });
  const report = (state: string) => act(() => [...listeners].forEach((listener) => void listener(state)));
  const reload = vi.fn();
  AppEvents.bind('refreshTodo', reload);
  onTestFinished(() => AppEvents.unbind('refreshTodo', reload));

  renderHook(useLongAbsence);
  refreshOnReturn('closedModule');
  report('background');
  vi.advanceTimersByTime(minutes * 60_000);
  expect(reload).not.toHaveBeenCalled();
  report('active');
  expect(reload).toHaveBeenCalledTimes(1);
});

import { renderHook } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { AppEvents } from '../../core/events/AppEvents';
import { useGone } from './useGone';

const tell = vi.fn();
AppEvents.bind('refreshTodo', tell);
afterEach(() => tell.mockClear());

it.each<[string, { data: unknown; error: unknown }, number]>([
  ['a missing thing', { data: null, error: null }, 1],
  ['a refusal', { data: undefined, error: { status: 404 } }, 1],
  ['a lost connection', { data: undefined, error: { status: 0 } }, 0],
  ['a thing that is there', { data: {}, error: null }, 0],
])('after %s, lists are notified if it has gone, but only once its page closes', (_, load, times) => {
  const page = renderHook(useGone, {
    initialProps: { data: undefined, error: null } as { data: unknown; error: unknown },
  });
  page.rerender(load);
  expect([page.result.current, tell.mock.calls.length]).toEqual([times === 1, 0]);
  page.unmount();
  expect(tell).toHaveBeenCalledTimes(times);
});

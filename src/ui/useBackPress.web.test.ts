import { beforeEach, expect, it, vi } from 'vitest';
import { listenForBackPress, setFallbackBackHandler } from './useBackPress.web';

/** A browser with three entries, which moves only when the test says so. */
const entries = Object.assign(new EventTarget(), {
  currentEntry: { index: 1 },
  entries: () => [{ key: 'home' }, { key: 'screen' }, { key: 'tab' }],
  traverseTo: vi.fn(() => ({ committed: Promise.resolve(), finished: Promise.resolve() })),
});

function arriveAt(index: number, navigationType: 'push' | 'traverse') {
  entries.currentEntry = { index };
  entries.dispatchEvent(Object.assign(new Event('currententrychange'), { navigationType }));
  if (navigationType === 'traverse') window.dispatchEvent(new PopStateEvent('popstate'));
}

const goInHistory = vi.fn();
window.history.go = goInHistory;

beforeEach(() => {
  vi.stubGlobal('navigation', entries);
  listenForBackPress();
});

it('handles Back after a screen that has opened while the browser was being sent forward', () => {
  const onBack = vi.fn(() => true);
  setFallbackBackHandler(onBack);
  arriveAt(0, 'traverse');
  arriveAt(1, 'push');

  arriveAt(0, 'traverse');
  expect(onBack).not.toHaveBeenCalled();
  expect(entries.traverseTo).toHaveBeenLastCalledWith('screen');
  arriveAt(1, 'traverse');
  expect(onBack).toHaveBeenCalledOnce();
});

it('does not take a second Back for the way forward, nor write into the entries of other pages', () => {
  const onBack = vi.fn(() => true);
  setFallbackBackHandler(onBack);
  arriveAt(2, 'push');
  const { pathname } = window.location;

  arriveAt(1, 'traverse');
  window.history.replaceState({ id: 'inner tab' }, '', '/inner');
  arriveAt(0, 'traverse');
  expect(onBack).not.toHaveBeenCalled();
  expect(entries.traverseTo).toHaveBeenLastCalledWith('tab');
  expect(window.location.pathname).toBe(pathname);
  expect(window.history.state).toEqual({ id: 'inner tab' });

  arriveAt(2, 'traverse');
  expect(onBack).toHaveBeenCalledOnce();
  expect(window.location.pathname).toBe('/inner');
});

it('goes on handling Back once the browser drops its oldest entry for each new one', () => {
  const onBack = vi.fn(() => true);
  setFallbackBackHandler(onBack);
  arriveAt(3, 'push');
  // The browser reports the new place to nobody.
  entries.currentEntry.index = 2;
  arriveAt(1, 'traverse');
  expect(entries.traverseTo).toHaveBeenLastCalledWith('tab');
  arriveAt(2, 'traverse');
  expect(onBack).toHaveBeenCalledOnce();
});

it('leaves the app at the first Back that no handler takes, though its first page has two entries', () => {
  vi.useFakeTimers();
  setFallbackBackHandler();
  arriveAt(1, 'traverse');
  window.history.replaceState({ id: 'first page' }, '');
  const onBack = vi.fn(() => false);
  setFallbackBackHandler(onBack);
  arriveAt(2, 'push');

  for (const index of [1, 2, 1]) arriveAt(index, 'traverse');
  expect(onBack).toHaveBeenCalledOnce();
  expect(entries.traverseTo).toHaveBeenLastCalledWith('home');
  vi.useRealTimers();
});

it('soon goes on where a second Back has stopped the way forward, without the Navigation API', () => {
  vi.useFakeTimers();
  vi.stubGlobal('navigation', undefined);
  const onBack = vi.fn(() => true);
  setFallbackBackHandler(onBack);
  const arriveWithout = (place: number) => {
    History.prototype.replaceState.call(window.history, { place }, '');
    window.dispatchEvent(new PopStateEvent('popstate'));
  };
  for (const place of [2, 1, 0, 1]) arriveWithout(place);
  expect(goInHistory.mock.calls).toEqual([[1], [1]]);
  vi.advanceTimersByTime(200);
  expect(goInHistory.mock.calls).toEqual([[1], [1], [1]]);
  arriveWithout(2);
  expect(onBack).toHaveBeenCalledOnce();
  vi.useRealTimers();
});

it('handles Back where the Navigation API misses new entries', () => {
  const onBack = vi.fn(() => true);
  setFallbackBackHandler(onBack);
  arriveAt(2, 'push');
  goInHistory.mockClear();
  const arriveWithout = (place: number) => {
    History.prototype.replaceState.call(window.history, { place }, '');
    window.dispatchEvent(new PopStateEvent('popstate'));
  };
  window.history.pushState({ id: 'opened' }, '');
  arriveWithout(2);
  expect(goInHistory).toHaveBeenCalledWith(1);
  arriveWithout(3);
  expect(onBack).toHaveBeenCalledOnce();
});

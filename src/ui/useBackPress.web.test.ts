import { expect, it, vi } from 'vitest';
import { hearBackPressLast, listenForBackPress } from './useBackPress.web';

/** A browser with two entries, which moves only when the test says so. */
const entries = Object.assign(new EventTarget(), {
  currentEntry: { index: 1 },
  entries: () => [{ key: 'home' }, { key: 'screen' }],
  traverseTo: vi.fn(() => ({ committed: Promise.resolve(), finished: Promise.resolve() })),
});

function arriveAt(index: number, navigationType: 'push' | 'traverse') {
  entries.currentEntry = { index };
  entries.dispatchEvent(Object.assign(new Event('currententrychange'), { navigationType }));
  if (navigationType === 'traverse') window.dispatchEvent(new PopStateEvent('popstate'));
}

it('hears Back after a screen that has opened while the browser was being sent forward', () => {
  vi.stubGlobal('navigation', entries);
  listenForBackPress();
  const onBack = vi.fn(() => true);
  hearBackPressLast(onBack);
  arriveAt(0, 'traverse');
  arriveAt(1, 'push');

  arriveAt(0, 'traverse');
  expect(onBack).not.toHaveBeenCalled();
  expect(entries.traverseTo).toHaveBeenLastCalledWith('screen');
  arriveAt(1, 'traverse');
  expect(onBack).toHaveBeenCalledOnce();
});

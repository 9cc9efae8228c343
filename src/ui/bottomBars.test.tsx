import { render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { BottomBar } from './BottomBar';
import { Snackbar } from './dialogs/Snackbar';
import { SnackbarHost } from './dialogs/SnackbarHost';

/** Each bar's distance from the bottom of the window, and its height. */
const places: Record<string, [above: number, height: number]> = {
  tabs: [0, 56],
  sorts: [56, 48],
  top: [600, 48],
  sheet: [0, window.innerHeight - 36],
};

it.each([
  [['tabs'], 56],
  [['sorts', 'tabs'], 104],
  // There is room for a notice below the bar at the top, so it does not count.
  [['tabs', 'top'], 56],
  // Above a sheet that fills the window, nobody would see the notice.
  [['sheet'], window.innerHeight - 120],
  [[], 0],
])('a notice stands above %s', (names, height) => {
  vi.spyOn(HTMLElement.prototype, 'getBoundingClientRect').mockImplementation(function (this: HTMLElement) {
    const [above, high] = places[this.dataset.testid ?? ''] ?? [0, 0];
    return new DOMRect(0, window.innerHeight - above - high, 390, high);
  });
  Snackbar.show({ text: 'Offline', duration: 'indefinite' });
  render(
    <>
      {names.map((name) => (
        <BottomBar key={name} isBare testID={name} />
      ))}
      <SnackbarHost />
    </>,
  );
  expect(screen.getByTestId('snackbar-place').style.paddingBottom).toBe(`${16 + height}px`);
  Snackbar.dismiss();
});

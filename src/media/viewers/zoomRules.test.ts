import { expect, it } from 'vitest';
import { fitInto, isOnPicture, keepWithin, zoomAt } from './zoomRules';

const box = { width: 400, height: 800 };
const wide = fitInto(box, { width: 1600, height: 900 });

it('zooms around the given point, and never shows anything beyond the picture’s edges', () => {
  const zoomed = zoomAt({ scale: 1, x: 0, y: 0 }, 3, { x: 100, y: 50 });
  expect(zoomed).toEqual({ scale: 3, x: -200, y: -100 });
  // Three times 225 is still lower than the box: there is nothing to move up or down.
  const kept = keepWithin(box, wide, zoomed);
  expect([kept.x, Math.abs(kept.y)]).toEqual([-200, 0]);
  expect(keepWithin(box, wide, { scale: 3, x: 900, y: 0 }).x).toBe(400);
});

it('shows a very high picture from its top to its end', () => {
  const high = fitInto({ width: 380, height: 800 }, { width: 1000, height: 5000 }, true);
  expect(high).toEqual({ width: 380, height: 1900 });
  expect(keepWithin(box, high, { scale: 1, x: 0, y: 1900 }).y).toBe(550);
});

it.each([
  [{ x: 0, y: 100 }, true],
  [{ x: 0, y: 120 }, false],
])('a tap at %j is on the picture: %s', (point, isOn) => {
  expect(isOnPicture(wide, { scale: 1, x: 0, y: 0 }, point)).toBe(isOn);
});

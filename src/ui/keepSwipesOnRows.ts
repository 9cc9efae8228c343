/**
 * Whoever pushes a row of cards beyond its start, with a finger or a touchpad, would land on the page before. Everywhere
 * else, the browser's own swipe back stays. The style works only on the outermost element, not on the row itself.
 */
export function keepSwipesOnRows() {
  window.addEventListener('pointerover', (event) => {
    const scrollsSideways = (part: EventTarget) =>
      part instanceof Element && /auto|scroll/.test(getComputedStyle(part).overflowX);
    const isOnRow = event.composedPath().some(scrollsSideways);
    document.documentElement.style.overscrollBehaviorX = isOnRow ? 'none' : '';
  });
}

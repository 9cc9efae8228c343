function scrollerOf(control: Element): Element | null {
  for (let element = control.parentElement; element; element = element.parentElement) {
    const { overflowY, scrollSnapType } = getComputedStyle(element);
    if (element.scrollHeight <= element.clientHeight || !/auto|scroll/.test(overflowY)) continue;
    // A list that snaps to its cards cannot stop between them, so it is left alone.
    return scrollSnapType === 'none' ? element : null;
  }
  return null;
}

/** In a row of cards, browsers leave a card at the edge as it is, however little of it is seen. */
function showWholeCard(control: Element) {
  const row = control.closest('[data-card-row]');
  if (!row) return;
  const card = control.getBoundingClientRect();
  const frame = row.getBoundingClientRect();
  if (card.width > frame.width) return;
  const ring = 4;
  row.scrollLeft += Math.max(card.right + ring - frame.right, 0) + Math.min(card.left - ring - frame.left, 0);
}

/**
 * Browsers scroll to a control that the keyboard focuses, but ignore bars that float over the page. A control
 * behind such a bar moves to the middle. A `scroll-margin` would also push up whole screens whose own bar
 * waits below the window.
 */
export function keepInSight({ target }: { target: unknown }) {
  const control = target as HTMLElement;
  // A text field is `:focus-visible` even while it is being clicked.
  if (!control.matches(':focus-visible:not(:active)')) return;
  // Wait until the browser has scrolled by itself.
  requestAnimationFrame(() => {
    if (document.activeElement !== control) return;
    showWholeCard(control);
    const page = scrollerOf(control);
    if (!page) return;
    const { left, width, top, bottom } = control.getBoundingClientRect();
    const frame = page.getBoundingClientRect();
    const middle = (frame.top + frame.bottom) / 2;
    const isFree = (y: number) => {
      // What the list's own edge cuts off isn't behind a bar.
      if (y < frame.top || y > frame.bottom) return true;
      const drawn = document.elementFromPoint(left + width / 2, y);
      return !drawn || page.contains(drawn) || drawn.contains(page);
    };
    // If the middle is covered as well, it is not by a bar but by a dialog that opens or closes.
    const isBehindBar = isFree(middle) && !(isFree(top + 1) && isFree(bottom - 1));
    if (isBehindBar && bottom - top < frame.height / 2) page.scrollTop += (top + bottom) / 2 - middle;
  });
}

const CONTROL = 'a[href], button, input, textarea, iframe, audio, video, [role][tabindex="0"]';

const isReached = (part: Element) =>
  [...part.querySelectorAll(CONTROL)].some((control) => !control.closest('[inert]'));

/**
 * The Tab key skips cards without controls, so keyboard users could not scroll to them: such cards get the
 * focus themselves. If no card has controls, the browser focuses the whole list, which is enough.
 */
export function reachCards(area: HTMLElement | null) {
  const hasControls = area !== null && isReached(area);
  for (const card of area?.querySelectorAll('[data-testid="carousel-card"]') ?? []) {
    const isClosed = card.firstElementChild?.hasAttribute('inert');
    if (hasControls && !isClosed && !isReached(card)) card.setAttribute('tabindex', '0');
    else card.removeAttribute('tabindex');
  }
}

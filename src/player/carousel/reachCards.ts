const CONTROL = 'a[href], button, input, textarea, iframe, audio, video, [role][tabindex="0"]';

const isReached = (part: Element) =>
  [...part.querySelectorAll(CONTROL)].some((control) => !control.closest('[inert]'));

/**
 * A browser's Tab key goes from control to control, past every card without one: such a card takes the focus itself.
 * Where no card has any, the browser gives it to the whole list.
 */
export function reachCards(area: HTMLElement | null) {
  const hasControls = area !== null && isReached(area);
  for (const card of area?.querySelectorAll('[data-testid="carousel-card"]') ?? []) {
    const isClosed = card.firstElementChild?.hasAttribute('inert');
    if (hasControls && !isClosed && !isReached(card)) card.setAttribute('tabindex', '0');
    else card.removeAttribute('tabindex');
  }
}

/** A control, or whatever else lies there, as the ground beside a box does. */
const targetOf = ({ target }: MouseEvent) =>
  (target as Element).closest?.('[tabindex], a, button') ?? (target as Element);
const nameOf = (control: Element) => control.getAttribute?.('aria-label') || control.textContent;

/** Of the first press: what it met, and all that lay there. */
let first: { name: string | null; there: Element[] } | undefined;

function hear(event: MouseEvent) {
  const target = targetOf(event);
  if (event.type === 'mousedown' && event.detail === 1) {
    first = { name: nameOf(target), there: document.elementsFromPoint(event.clientX, event.clientY) };
  }
  // Keys press without a count, and two quick taps are meant as two.
  if (event.detail < 2 || !first || (event as PointerEvent).pointerType === 'touch') return;
  // A "Next" is pressed again where the page behind it has changed.
  if (first.there.includes(target) || nameOf(target) === first.name) return;
  event.stopPropagation();
  if (event.type === 'click') event.preventDefault();
}

/**
 * Many people double-click whatever they press with a mouse: the second click would press what the first one has
 * brought there, a screen, a menu or a box, and often close it at once.
 */
export function ignoreSecondClicks() {
  window.addEventListener('mousedown', hear, true);
  window.addEventListener('click', hear, true);
}

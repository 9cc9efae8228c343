/** A control, or whatever else lies there, as the ground beside a box does. */
const targetOf = ({ target }: MouseEvent) =>
  (target as Element).closest?.('[tabindex], a, button') ?? (target as Element);
const nameOf = (control: Element) => control.getAttribute?.('aria-label') || control.textContent;

/** What the first press met, with its name from then. */
let first: { target: Element; name: string | null } | undefined;
let isTouch = false;

/** A tap's mouse events come after it, and do not tell. */
function hearPointer({ pointerType }: PointerEvent) {
  isTouch = pointerType === 'touch';
}

function hear(event: MouseEvent) {
  const target = targetOf(event);
  if (event.type === 'mousedown' && event.detail === 1) first = { target, name: nameOf(target) };
  // Keys press without a count, and two quick taps are meant as two.
  if (event.detail < 2 || !first || isTouch) return;
  // A "Next" is pressed again where the page behind it has changed.
  if (target === first.target || nameOf(target) === first.name) return;
  event.stopPropagation();
  // It would also take the focus from a field that has just opened.
  event.preventDefault();
}

/**
 * Many people double-click whatever they press with a mouse: the second click would press what the first one has
 * brought there, a screen, a menu or a box, and often close it at once, or what lay beneath a box that has closed.
 */
export function ignoreSecondClicks() {
  window.addEventListener('pointerdown', hearPointer, true);
  window.addEventListener('mousedown', hear, true);
  window.addEventListener('click', hear, true);
}

/** The clicked control, or the plain element where there is none, such as the backdrop of a dialog. */
const targetOf = ({ target }: MouseEvent) =>
  (target as Element).closest?.('[tabindex], a, button') ?? (target as Element);
const nameOf = (control: Element) => control.getAttribute?.('aria-label') || control.textContent;

/** What the first click hit, with its name at that time. */
let first: { target: Element; name: string | null } | undefined;
let isTouch = false;

/** Mouse events also follow a tap, and do not show that a finger caused them. */
function handlePointerDown({ pointerType }: PointerEvent) {
  isTouch = pointerType === 'touch';
}

function handleClick(event: MouseEvent) {
  const target = targetOf(event);
  if (event.type === 'mousedown' && event.detail === 1) first = { target, name: nameOf(target) };
  // `detail` counts the clicks, and is 0 for keys. Which taps by finger count is up to `isStrayTap`.
  if (event.detail < 2 || !first || isTouch) return;
  // People press "Next" again on purpose, where the page behind it has changed.
  if (target === first.target || nameOf(target) === first.name) return;
  event.stopPropagation();
  // The second press would also take the focus from a field that has just opened.
  event.preventDefault();
}

/**
 * Many people double-click whatever they press with a mouse. The second click would press what the first one
 * has opened or uncovered, and often close it at once. So it is ignored.
 */
export function ignoreDoubleClicks() {
  window.addEventListener('pointerdown', handlePointerDown, true);
  window.addEventListener('mousedown', handleClick, true);
  window.addEventListener('click', handleClick, true);
}

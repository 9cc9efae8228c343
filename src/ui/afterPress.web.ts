// When a field loses the focus, Firefox doesn't know the pressed button as `:active` yet.
let isPressed = false;
for (const type of ['mousedown', 'mouseup'])
  window.addEventListener(type, () => (isPressed = type === 'mousedown'), { capture: true });

/** Whoever presses a button with a mouse leaves the field first: what moves then would not be pressed. */
export function afterPress(run: () => void) {
  if (!isPressed) run();
  else window.addEventListener('mouseup', () => setTimeout(run), { once: true, capture: true });
}

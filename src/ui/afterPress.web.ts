// When a field loses the focus, Firefox doesn't know the pressed button as `:active` yet. What is dragged away, or opens
// the browser's menu, ends without `mouseup`.
let isPressed = false;
for (const type of ['mousedown', 'mouseup', 'dragend', 'contextmenu'])
  window.addEventListener(type, () => (isPressed = type === 'mousedown'), { capture: true });

/** Whoever presses a button with a mouse leaves the field first: what moves then would not be pressed. */
export function afterPress(run: () => void) {
  if (!isPressed) run();
  else window.addEventListener('mouseup', () => setTimeout(run), { once: true, capture: true });
}

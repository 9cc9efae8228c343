// `:active` cannot show this: when a field loses the focus, Firefox has not set it on the pressed button yet.
// A drag and the context menu end a press without `mouseup`.
let isPressed = false;
for (const type of ['mousedown', 'mouseup', 'dragend', 'contextmenu'])
  window.addEventListener(type, () => (isPressed = type === 'mousedown'), { capture: true });

/**
 * Runs once the current mouse press has ended. A press on a button first blurs the field: if the layout moved
 * at that moment, the click would miss the button.
 */
export function afterPress(run: () => void) {
  if (!isPressed) run();
  else window.addEventListener('mouseup', () => setTimeout(run), { once: true, capture: true });
}

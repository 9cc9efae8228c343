/** Whoever presses a button with a mouse leaves the field first: what moves then would not be pressed. */
export function afterPress(run: () => void) {
  if (!document.querySelector(':active')) run();
  else window.addEventListener('pointerup', () => setTimeout(run), { once: true, capture: true });
}

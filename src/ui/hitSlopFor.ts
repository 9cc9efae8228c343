/** The smallest size that a finger hits without aiming. */
const TOUCH_SIZE = 44;

/** The `hitSlop` of a smaller control: how far outside its edges it can be pressed. */
export function hitSlopFor(width: number, height: number) {
  const beside = Math.max(0, (TOUCH_SIZE - width) / 2);
  const above = Math.max(0, (TOUCH_SIZE - height) / 2);
  return beside + above > 0 ? { top: above, bottom: above, left: beside, right: beside } : undefined;
}

export const FLASHCARD_SCALE_ANIMATION = {
  /** Milliseconds from one size to the other. */
  SCALE_DURATION: 13_000,
  SCALE_FROM: 1,
  SCALE_TO: 1.3,
  /** The points of a Bézier curve. */
  SCALE_EASING: [0.23, 0.07, 0.25, 1],
} as const;

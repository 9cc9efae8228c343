/**
 * Milliseconds between two updates of the window. Otherwise nobody could type while hundreds of others open the
 * conversation: each of them changes its messages.
 */
const PAUSE = 200;

/** Applies the first value at once, and after each pause the newest one that has arrived since. */
export function withPauses<Value extends object>(apply: (value: Value) => void) {
  let newest: Value | undefined;
  let isPausing = false;
  let pause: ReturnType<typeof setTimeout> | undefined;
  const applyNewest = () => {
    isPausing = newest !== undefined;
    if (!newest) return;
    const value = newest;
    newest = undefined;
    try {
      apply(value);
    } finally {
      pause = setTimeout(applyNewest, PAUSE);
    }
  };
  return {
    apply(value: Value) {
      newest = value;
      if (!isPausing) applyNewest();
    },
    end: () => clearTimeout(pause),
  };
}

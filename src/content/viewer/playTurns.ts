let silence: (() => void) | undefined;

/**
 * Lets only one item play at a time: stops the one that called this before. Call the returned function when
 * the item stops playing.
 */
export function takeTurn(stop: () => void): () => void {
  if (silence !== stop) silence?.();
  silence = stop;
  return () => {
    if (silence === stop) silence = undefined;
  };
}

let silence: (() => void) | undefined;

/** One item is heard at a time: this one begins, and whichever played before stops. The result ends its turn. */
export function takeTurn(stop: () => void): () => void {
  if (silence !== stop) silence?.();
  silence = stop;
  return () => {
    if (silence === stop) silence = undefined;
  };
}

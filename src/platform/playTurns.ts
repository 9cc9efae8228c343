let silence: (() => void) | undefined;

/**
 * Only one thing is heard or recorded at a time: this stops whatever called it before. Always pass the same
 * `stop` for the same sound, or it would stop itself. Call the returned function once the sound can't
 * continue by itself.
 */
export function takeTurn(stop: () => void = () => {}): () => void {
  if (silence !== stop) silence?.();
  silence = stop;
  return () => {
    if (silence === stop) silence = undefined;
  };
}

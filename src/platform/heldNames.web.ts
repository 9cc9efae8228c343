/** In milliseconds. A page that is being reloaded takes a moment to let go. */
const PATIENCE = 1000;

export async function holdForWindow(name: string): Promise<(() => void) | null> {
  // Browsers have no locks on pages with `http://`.
  const locks = navigator.locks as LockManager | undefined;
  if (!locks) return () => {};
  const signal = AbortSignal.timeout(PATIENCE);
  return new Promise((resolve) => {
    locks
      .request(name, { signal }, () => new Promise<void>((letGo) => resolve(letGo)))
      .catch(() => resolve(signal.aborted ? null : () => {}));
  });
}

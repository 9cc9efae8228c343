/** A page that is being reloaded takes a moment to let go. The pause is in milliseconds. */
const TRIES = 5;
const PAUSE = 250;

/** Resolves to null if another window holds the lock now. */
const ask = (locks: LockManager, name: string) =>
  new Promise<(() => void) | null>((resolve) => {
    locks
      .request(name, { ifAvailable: true }, (lock) =>
        lock ? new Promise<void>((letGo) => resolve(letGo)) : resolve(null),
      )
      .catch(() => resolve(() => {}));
  });

export async function lockForWindow(name: string): Promise<(() => void) | null> {
  // Browsers have no locks on pages with `http://`.
  const locks = navigator.locks as LockManager | undefined;
  if (!locks) return () => {};
  // Asked several times rather than once with a time limit: on a slow computer, that could pass before the answer
  // comes, though the lock is free.
  for (let tries = 1; ; tries++) {
    const letGo = await ask(locks, name);
    if (letGo || tries === TRIES) return letGo;
    await new Promise((resolve) => setTimeout(resolve, PAUSE));
  }
}

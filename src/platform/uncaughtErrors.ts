/**
 * Hands over the reasons of promises that are rejected without anybody noticing. Phones do nothing about them, unless
 * the app is being developed: then, React Native shows them itself.
 */
export function watchErrors(log: (error: unknown) => void): void {
  if (__DEV__) return;
  const engine = globalThis as { HermesInternal?: { enablePromiseRejectionTracker?(options: object): void } };
  engine.HermesInternal?.enablePromiseRejectionTracker?.({
    allRejections: true,
    onUnhandled: (_id: number, error: unknown) => log(error),
  });
}

/**
 * From now on, an error that nothing has caught, in a timer or a listener, is only logged. Otherwise, it would leave
 * an empty page on Android and close the app on iPhones.
 */
// Seen with expo 58.1.
export function outliveErrors(log: (error: unknown) => void): void {
  ErrorUtils.setGlobalHandler((error: unknown) => {
    console.error(error);
    log(error);
  });
}

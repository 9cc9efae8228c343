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

/** Hands over errors that nothing has caught, and the reasons of rejected promises that nobody has noticed. */
export function watchErrors(log: (error: unknown) => void): void {
  window.addEventListener('error', ({ error }) => {
    // Otherwise, it is a script from another site, or a browser's remark about the layout.
    if (error) log(error);
  });
  window.addEventListener('unhandledrejection', ({ reason }) => log(reason));
}

/** Browsers continue after such errors. */
export const outliveErrors = (_log: (error: unknown) => void) => {};

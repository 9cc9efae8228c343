/** Browsers continue after such errors, and show them in their console. */
export const outliveErrors = (_log: (error: unknown) => void) => {};

/** Browsers go on after such errors, and name them in their console. */
export const outliveErrors = (_log: (error: unknown) => void) => {};

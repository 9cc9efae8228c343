/**
 * Makes a browser ask before the user leaves the app's page, until the returned function is called. Phones
 * need no warning: the app keeps running.
 */
export const warnBeforeLeaving = (): (() => void) => () => {};

/** While it is on, a browser asks before the app's page is left. The result turns it off. Phones keep the app running. */
export const warnBeforeLeaving = (): (() => void) => () => {};

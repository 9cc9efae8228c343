/** Milliseconds that error and information snackbars stay. */
export const SNACKBAR_DURATION = 6000;

/** How long snackbars with errors and information stay, in milliseconds. */
export const SNACKBAR_DURATION = 6000;

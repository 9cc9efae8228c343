/** In browsers, only the app itself turns its layout. */
export const settleDirection = async () => {};

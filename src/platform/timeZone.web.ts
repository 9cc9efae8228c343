/** Browsers notice a new time zone themselves. */
export const followTimeZone = () => {};

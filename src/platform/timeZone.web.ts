/** Browsers look at the time zone by themselves. */
export const followTimeZone = () => {};

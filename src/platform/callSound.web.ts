/** Browsers leave that to the system. */
export const startCallSound = () => () => {};

/** In browsers, the system decides where a call is heard. */
export const startCallSound = (_onPhoneCall: (isCalling: boolean) => void) => () => {};

/** "A" for option 1. */
export const optionLetter = (optionNumber: number) => String.fromCharCode(64 + optionNumber);

/** Number pads write digits as their language does; servers read 0 to 9. */
export const plainDigits = (text: string) =>
  text.replace(/[٠-٩۰-۹]/g, (digit) => String(digit.charCodeAt(0) % 16));

/** The same for what may hold letters, too. */
export const withoutBlanks = (text: string) => plainDigits(text).replace(/\s/g, '');

/** A code or a phone number, however it was typed or copied. */
export const onlyDigits = (text: string) => plainDigits(text).replace(/\D/g, '');

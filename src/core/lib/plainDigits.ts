/** The zeros of the writings that number pads and keyboards know; their other digits follow in order. */
const ZEROS = [...'٠۰०০੦૦୦௦౦೦൦෦๐០０'].map((zero) => zero.charCodeAt(0));

/** Number pads write digits as their language does; servers read 0 to 9. */
export const plainDigits = (text: string) =>
  text.replace(/[^ -~]/g, (letter) => {
    const code = letter.charCodeAt(0);
    const zero = ZEROS.find((start) => code >= start && code < start + 10);
    return zero === undefined ? letter : String(code - zero);
  });

/** The same for what may hold letters, too. */
export const withoutBlanks = (text: string) => plainDigits(text).replace(/\s/g, '');

/** A code or a phone number, however it was typed or copied. */
export const onlyDigits = (text: string) => plainDigits(text).replace(/\D/g, '');

import { withoutHiddenMarks } from './withoutHiddenMarks';

/** The digit zero of every script that keyboards write numbers in; its other digits follow in order. */
const ZEROS = [...'٠۰०০੦૦୦௦౦೦൦෦๐០０'].map((zero) => zero.charCodeAt(0));

/** Turns digits of any script into 0 to 9: keyboards write their language's own, servers read only these. */
export const plainDigits = (text: string) =>
  text.replace(/[^ -~]/g, (letter) => {
    const code = letter.charCodeAt(0);
    const zero = ZEROS.find((start) => code >= start && code < start + 10);
    return zero === undefined ? letter : String(code - zero);
  });

/** Plain digits without blanks, for a code that may also hold letters. */
export const withoutBlanks = (text: string) => plainDigits(withoutHiddenMarks(text)).replace(/\s/g, '');

/** The digits of a code or a phone number, however it was typed or copied. */
export const onlyDigits = (text: string) => plainDigits(text).replace(/\D/g, '');

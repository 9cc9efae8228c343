import { plainDigits } from '../core/lib/plainDigits';
import { withoutHiddenMarks } from '../core/lib/withoutHiddenMarks';

/**
 * The user name or e-mail address to send for what was typed or copied. A staff number gets plain digits; a
 * name with letters may be stored with the digits of its own script.
 */
export function enteredName(text: string): string {
  const name = withoutHiddenMarks(text);
  const digits = plainDigits(name);
  return /^\d+$/.test(digits) ? digits : name;
}

import { AppHelper } from '../../core/AppHelper';
import { readText } from '../../core/lib/readValues';
import { htmlToText } from './htmlToText';

/** The readable text of something that is HTML or plain already, such as a description; "" if there is none. */
export function plainText(value: unknown): string {
  const text = readText(value);
  return AppHelper.isRichText(text) ? htmlToText(text) : text;
}

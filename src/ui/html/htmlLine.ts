import type { TextStyle } from 'react-native';
import type { HtmlSpan } from './blocks';
import { scriptDigits } from './scriptDigits';

export interface TextPlace {
  style: TextStyle;
  size: number;
  href?: string;
  script?: 'sup' | 'sub';
  /** Blanks and breaks count as they are written. */
  isPre: boolean;
}

/** Collects the texts of one line or paragraph, with blanks run together as HTML has it. */
export function htmlLine() {
  let spans: HtmlSpan[] = [];
  return {
    write(text: string, { style, size, href, script, isPre }: TextPlace) {
      let written = text;
      if (!isPre) {
        written = text.replace(/[ \t\r\n\f]+/g, ' ');
        const before = spans.at(-1)?.text ?? ' ';
        if (/[ \n]$/.test(before)) written = written.replace(/^ /, '');
      }
      if (!written) return;
      const digits = script && scriptDigits(written, script);
      const smaller = script && !digits && { fontSize: size * 0.75 };
      spans.push({ text: digits || written, style: { ...style, ...smaller }, ...(href && { href }) });
    },

    break(style: TextStyle) {
      spans.push({ text: '\n', style });
    },

    /** What was collected; undefined when there is nothing to see. */
    end(): HtmlSpan[] | undefined {
      const ended = spans;
      spans = [];
      const last = ended.at(-1);
      if (!last) return undefined;
      // A break at the end opens no new line, but alone it keeps a line free.
      const hasBreak = last.text.endsWith('\n');
      last.text = last.text.replace(/ *\n?$/, '');
      const seen = ended.filter(({ text }) => text !== '');
      if (seen.length > 0) return seen;
      return hasBreak ? [{ ...last, text: '\u00a0' }] : undefined;
    },
  };
}

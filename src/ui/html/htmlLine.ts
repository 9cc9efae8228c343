import type { TextStyle } from 'react-native';
import type { HtmlSpan } from './blocks';
import { scriptDigits } from './scriptDigits';

export interface TextPlace {
  style: TextStyle;
  size: number;
  href?: string;
  script?: 'sup' | 'sub';
  /** Keeps spaces and line breaks as they are written. */
  isPre: boolean;
}

/** Some editors write every space as a non-breaking one. Lines would then break within words. */
const SPACE_IN_WORDS = /(?<=[\p{L}\p{M},])\u00a0(?=\p{L})/gu;

/** Also finds such a space at the edge of a bold word. */
function withOrdinarySpaces(spans: HtmlSpan[]): HtmlSpan[] {
  const whole = spans.map(({ text }) => text).join('');
  const words = whole.replace(SPACE_IN_WORDS, ' ');
  let end = 0;
  return spans.map((span) => ({ ...span, text: words.slice(end, (end += span.text.length)) }));
}

/** Collects the texts of one line or paragraph, and collapses their white space as HTML does. */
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

    /** Ends the line and returns its texts; undefined when there is nothing to see. */
    end(): HtmlSpan[] | undefined {
      const ended = spans;
      spans = [];
      const last = ended.at(-1);
      if (!last) return undefined;
      // As in HTML, a line break at the end adds no line, but one that stands alone makes an empty line.
      const hasBreak = last.text.endsWith('\n');
      let end = last.text.length - (hasBreak ? 1 : 0);
      // A regular expression would be slow: it starts again at each space of a long row.
      while (last.text[end - 1] === ' ') end -= 1;
      last.text = last.text.slice(0, end);
      const seen = ended.filter(({ text }) => text !== '');
      if (seen.length > 0) return withOrdinarySpaces(seen);
      return hasBreak ? [{ ...last, text: '\u00a0' }] : undefined;
    },
  };
}

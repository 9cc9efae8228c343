import { sanitizeHtml } from '../../../ui/html/sanitizeHtml';

const LINK_OR_PICTURE = /<\/?(?:a|img)\b[^>]*>/gi;
const LAYOUT = /<(?!\/?(?:b|strong|i|em|u|s|span|font|su[bp])\b)[^>]*>/gi;
const TAG_OR_CHARACTER = /<[^>]*>|&[#\w]+;|./gsu;

/**
 * The beginning of a description on one line, with its bold, italic and coloured words. `most` limits the
 * visible characters, without tags.
 */
export function clipHtml(html: string, most: number): string {
  const text = sanitizeHtml(html)
    .replace(LINK_OR_PICTURE, '')
    .replace(LAYOUT, ' ')
    .replace(/\s+/g, ' ')
    .trim();
  const parts = text.match(TAG_OR_CHARACTER) ?? [];
  let count = 0;
  const end = parts.findIndex((part) => !part.startsWith('<') && ++count > most);
  return end < 0 ? text : `${parts.slice(0, end).join('').trimEnd()}…`;
}

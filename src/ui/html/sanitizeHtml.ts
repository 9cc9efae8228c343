import { declarations, inlineStyle } from './inlineStyle';
import { type HtmlNode, parseHtml } from './parseHtml';

const EMPTY_TAGS = ['br', 'hr', 'img'];

const PROPERTIES =
  /^(?:color|background(?:-color)?|font-(?:family|size|style|weight)|text-(?:align|decoration|decoration-line)|line-height|(?:margin|padding)(?:-(?:top|right|bottom|left))?|(?:max-)?width)$/;
const VALUE = /^(?:[\w\s#%.,'"-]|rgba?\([\d\s.,%]+\)|hsla?\([\d\s.,%]+\))*$/i;

function safeStyle(style: string) {
  // Letters with a gradient are transparent. Without it they need another colour.
  const { color } = inlineStyle(style, 0).text;
  return declarations(style)
    .filter(([property, value]) => PROPERTIES.test(property) && VALUE.test(value))
    .filter(([property]) => property !== 'color' || color)
    .map(([property, value]) => `${property}: ${value}`)
    .join('; ');
}

const escapes: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };
const escaped = (text: string) => text.replace(/[&<>"]/g, (found) => escapes[found]);

function write(node: HtmlNode): string {
  if (typeof node === 'string') return escaped(node);
  const { tag, attributes, children } = node;
  if (tag === 'iframe') return '';
  const written = Object.entries(attributes)
    .map(([name, value]) => [name, name === 'style' ? safeStyle(value) : value])
    .filter(([name, value]) => value || name === 'alt')
    .map(([name, value]) => ` ${name}="${escaped(value)}"`)
    .join('');
  if (EMPTY_TAGS.includes(tag)) return `<${tag}${written}>`;
  return `<${tag}${written}>${children.map(write).join('')}</${tag}>`;
}

/** HTML with nothing in it that could run, load a page or lead to anything but web, mail and telephone. */
export const sanitizeHtml = (html: string): string => parseHtml(html).map(write).join('');

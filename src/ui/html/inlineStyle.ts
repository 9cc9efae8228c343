import type { TextStyle } from 'react-native';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { FlashcardFontFamily, FontFamily } from '../../core/theme/fonts';

/** The declarations of a style attribute, in their order. */
export const declarations = (style = ''): [property: string, value: string][] =>
  style.split(';').flatMap((piece) => {
    const colon = piece.indexOf(':');
    if (colon < 1) return [];
    const value = piece.slice(colon + 1).replace(/!\s*important/i, '');
    return [[piece.slice(0, colon).trim().toLowerCase(), value.trim()]];
  });

const MIN_SIZE = 8;
const MAX_SIZE = 40;

const namedSizes: Record<string, number> = {
  'x-small': 0.7,
  small: 0.85,
  smaller: 0.85,
  medium: 1,
  large: 1.2,
  larger: 1.2,
  'x-large': 1.5,
  'xx-large': 2,
};

function lengthOf(value: string, size: number): number | undefined {
  const [, amount, unit] = /^(-?[\d.]+)(px|pt|r?em|%)$/i.exec(value) ?? [];
  if (!amount) return undefined;
  const factors: Record<string, number> = { px: 1, pt: 4 / 3, '%': size / 100 };
  return Number(amount) * (factors[unit.toLowerCase()] ?? size);
}

let faces: Set<string> | undefined;

/** Whether the app has this font. HTML also names others, which would be drawn in the system's font. */
const isOwnFace = (name: string) => {
  faces ??= new Set([
    ...Object.values(FontFamily),
    ...Object.values(FlashcardFontFamily).flatMap((family) => Object.values(family)),
  ]);
  return faces.has(name);
};

/** A text style whose fields can still be changed. */
type TextLook = { -readonly [Property in keyof TextStyle]: TextStyle[Property] };

export interface InlineStyle {
  text: TextLook;
  align?: 'center' | 'right' | 'justify';
  indent?: number;
  /** An empty text stands for white, the colour of the page itself. */
  background?: string;
  /** The background, mostly a gradient, shows in the letters alone. */
  isInLetters?: boolean;
}

type Reader = (value: string, size: number, into: InlineStyle) => void;

const readIndent: Reader = (value, size, into) => {
  const indent = lengthOf(value, size) ?? 0;
  if (indent > 0) into.indent = Math.min(indent, 80);
};

const PICTURE = /url\(|gradient\(/i;
/**
 * The words of a background that may be colours. Addresses are matched whole, as they may hold such words, too.
 * Closing brackets may be missing: otherwise many open ones would take minutes.
 */
const WORDS = /url\([^)]*\)?|(?:rgb|hsl)a?\([^)]*\)?|#[\da-f]+|[a-z-]+/gi;
const TRANSPARENT = /^rgba.* 0\)$/;

const isSeen = (color: string) => ColorHelper.valid(color) && !TRANSPARENT.test(ColorHelper(color).css());

/** Pictures and gradients are not drawn. The first colour stands in for them, so that white text can be read. */
const readBackground: Reader = (value, _size, into) => {
  const words: string[] = value.match(WORDS) ?? [];
  // Headings may have a gradient in their letters, and no background behind them.
  if (words.includes('text')) Object.assign(into, { background: undefined, isInLetters: true });
  const color = words.find(isSeen);
  if (!color || ('background' in into && PICTURE.test(value))) return;
  const ground = ColorHelper(color);
  into.background = ground.hex() === '#ffffff' ? '' : ground.css();
};

const readDecoration: Reader = (value, _size, { text }) => {
  const lines = value.match(/underline|line-through|none/g);
  if (lines) text.textDecorationLine = lines.join(' ') as TextStyle['textDecorationLine'];
};

const readers: Record<string, Reader | undefined> = {
  color: (value, _size, { text }) => {
    if (ColorHelper.valid(value)) text.color = ColorHelper(value).css();
  },
  background: readBackground,
  'background-color': readBackground,
  'background-image': readBackground,
  'background-clip': readBackground,
  '-webkit-background-clip': readBackground,
  // "left" is ignored: editors write it by themselves, and texts start where their language starts.
  'text-align': (value, _size, into) => {
    if (/^(?:center|right|justify)$/.test(value)) into.align = value as InlineStyle['align'];
  },
  'font-weight': (value, _size, { text }) => {
    const isBold = /^bold/.test(value) || Number(value) >= 600;
    text.fontFamily = isBold ? FontFamily.BOLD : FontFamily.NORMAL;
  },
  'font-style': (value, _size, { text }) => {
    text.fontStyle = /^(?:italic|oblique)/.test(value) ? 'italic' : 'normal';
  },
  'font-family': (value, _size, { text }) => {
    if (isOwnFace(value)) text.fontFamily = value;
  },
  'font-size': (value, size, { text }) => {
    const wanted = Object.hasOwn(namedSizes, value) ? namedSizes[value] * size : lengthOf(value, size);
    if (wanted) text.fontSize = Math.min(Math.max(wanted, MIN_SIZE), MAX_SIZE);
  },
  'text-decoration': readDecoration,
  'text-decoration-line': readDecoration,
  'margin-left': readIndent,
  'padding-left': readIndent,
};

/** The parts of a style attribute that the app supports. `size` is the text size around it. */
export function inlineStyle(style: string | undefined, size: number): InlineStyle {
  const read: InlineStyle = { text: {} };
  for (const [property, value] of declarations(style)) {
    // Otherwise the name "__proto__" would find something that isn't a reader.
    if (Object.hasOwn(readers, property)) readers[property]?.(value, size, read);
  }
  // Letters with a gradient are transparent, but the gradient isn't drawn: they need the usual colour.
  if (read.isInLetters && !isSeen(String(read.text.color))) delete read.text.color;
  return read;
}

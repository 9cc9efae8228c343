import type { TextStyle } from 'react-native';
import { frameLink } from './frameLink';
import type { InlineStyle } from './inlineStyle';

/** A piece of text with one style. */
export interface HtmlSpan {
  text: string;
  style: TextStyle;
  href?: string;
}

export interface HtmlPictureData {
  src: string;
  alt: string;
  width?: number;
  height?: number;
  /** Where a press leads, for a picture inside a link. */
  href?: string;
}

export interface HtmlFrameData {
  src: string;
  title: string;
  width?: number;
  height?: number;
}

export interface HtmlListItem {
  /** The number or letter before the item; undefined for a bullet, and empty for no mark at all. */
  marker?: string;
  /** The mark moves along with its text. */
  indent: number;
  blocks: HtmlBlock[];
}

export interface HtmlCell {
  blocks: HtmlBlock[];
  span: number;
  background?: string;
}

export type HtmlContent =
  | { kind: 'text'; spans: HtmlSpan[]; heading?: number }
  | { kind: 'picture'; picture: HtmlPictureData }
  | { kind: 'frame'; frame: HtmlFrameData }
  | { kind: 'rule' }
  | { kind: 'list'; items: HtmlListItem[] }
  | { kind: 'table'; rows: HtmlCell[][] }
  | { kind: 'quote'; blocks: HtmlBlock[] }
  | { kind: 'colored'; background: string; blocks: HtmlBlock[] };

export type HtmlBlock = HtmlContent & {
  align?: InlineStyle['align'];
  indent?: number;
  /** Keeps a little space to the block before or after it, as paragraphs do. */
  isApartBefore?: boolean;
  isApartAfter?: boolean;
};

const gap: HtmlSpan = { text: '  ', style: {} };
const lineBreak: HtmlSpan = { text: '\n', style: {} };

function linesOf(block: HtmlBlock): HtmlSpan[][] {
  switch (block.kind) {
    case 'text':
      return [block.spans];
    case 'quote':
    case 'colored':
      return block.blocks.flatMap(linesOf);
    case 'list':
      return block.items.flatMap(({ marker = '•', blocks }) => {
        const [first = [], ...rest] = blocks.flatMap(linesOf);
        return [[...(marker ? [{ text: `${marker} `, style: {} }] : []), ...first], ...rest];
      });
    case 'table':
      return block.rows.map((row) =>
        row.flatMap(({ blocks }, index) => [...(index > 0 ? [gap] : []), ...blockSpans(blocks)]),
      );
    case 'frame':
      return [[frameLink(block.frame)]];
    default:
      return [];
  }
}

/** The texts of all blocks as one, without pictures and empty lines. */
export const blockSpans = (blocks: HtmlBlock[]): HtmlSpan[] =>
  blocks
    .flatMap(linesOf)
    .filter((line) => line.some(({ text }) => text.trim() !== ''))
    .flatMap((line, index) => (index > 0 ? [lineBreak, ...line] : line));

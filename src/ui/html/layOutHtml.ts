import type { TextStyle } from 'react-native';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { FontSizes } from '../../core/theme/fonts';
import type { HtmlBlock, HtmlCell, HtmlContent, HtmlListItem } from './blocks';
import { htmlLine, type TextPlace } from './htmlLine';
import { lineTags, linkLook, lookOf, paragraphTags } from './htmlLooks';
import { declarations, type InlineStyle, inlineStyle } from './inlineStyle';
import { listMarker, styledMark } from './listMarker';
import type { HtmlElement, HtmlNode } from './parseHtml';

interface Place extends TextPlace {
  align?: InlineStyle['align'];
  indent: number;
  heading?: number;
  isInList: boolean;
  /** Whether the text is on a coloured background instead of the page's own. */
  isOnColor?: boolean;
}

interface HtmlLayoutOptions {
  /** The text size around the HTML. */
  size?: number;
  /** Styles by tag, on top of the app's own. */
  tagStyles?: Record<string, TextStyle | undefined>;
}

type TagStyles = HtmlLayoutOptions['tagStyles'];
type Structure = (
  element: HtmlElement,
  place: Place,
  tagStyles: TagStyles,
  ground?: string,
) => HtmlContent | undefined;

const TERM_INDENT = 16;
const MAX_COLUMNS = 20;
const WHITE = 'rgb(255, 255, 255)';

const numberOf = (value = ''): number | undefined =>
  /^\s*\d+(?:px)?\s*$/.test(value) ? Number.parseInt(value, 10) : undefined;

const alignOf = ({ tag, attributes }: HtmlElement) =>
  (['center', 'right', 'justify'] as const).find((align) => align === tag || align === attributes.align);

/** In right-to-left layouts, texts start on the right anyway, and phones would turn "right" into "left". */
const isStart = (align: InlineStyle['align']) => align === 'right' && LocalesHelper.isRTL();

/** The place inside an element: its own style on top of the one around it. */
function enter(place: Place, element: HtmlElement, tagStyles: TagStyles) {
  const { tag, attributes } = element;
  const inline = inlineStyle(attributes.style, place.size);
  const isLink = tag === 'a' && Boolean(attributes.href);
  const style: TextStyle = {
    ...place.style,
    ...lookOf(tag, place.size),
    ...(isLink && linkLook()),
    ...tagStyles?.[tag],
    ...(attributes.color && inlineStyle(`color:${attributes.color}`, place.size).text),
    ...inline.text,
  };
  const indent = inline.indent ?? (tag === 'dd' ? TERM_INDENT : 0);
  const { bgcolor } = attributes;
  const ground = inline.background ?? inlineStyle(bgcolor && `background:${bgcolor}`, 0).background;
  const inside: Place = {
    ...place,
    style,
    size: style.fontSize ?? place.size,
    align: inline.align ?? alignOf(element) ?? place.align,
    indent: place.indent + (lineTags.has(tag) ? indent : 0),
    heading: /^h\d$/.test(tag) ? Number(tag[1]) : place.heading,
    href: isLink ? attributes.href : place.href,
    script: tag === 'sup' || tag === 'sub' ? tag : place.script,
    isPre: place.isPre || tag === 'pre',
    isOnColor: ground === undefined ? place.isOnColor : ground !== '',
  };
  // The page is white anyway, but a white card on a coloured background has to be drawn.
  const isCard = ground === '' && place.isOnColor && (lineTags.has(tag) || structures[tag]);
  return { inside, background: isCard ? WHITE : ground };
}

const elementsOf = ({ children }: HtmlElement) =>
  children.filter((child): child is HtmlElement => typeof child !== 'string');

const list: Structure = (element, place, tagStyles) => {
  const { tag, attributes } = element;
  const start = Number.parseInt(attributes.start ?? '1', 10) || 1;
  const type = styledMark(attributes.style) ?? (tag === 'ol' ? (attributes.type ?? '1') : 'disc');
  const items: HtmlListItem[] = [];
  const inList = { ...place, indent: 0, isInList: true };
  const addItem = (item: HtmlElement) => {
    const { inside, background } = enter(inList, item, tagStyles);
    const blocks = layOut(item.children, { ...inside, indent: 0 }, tagStyles);
    if (blocks.length === 0) return;
    items.push({
      marker: listMarker(start + items.length, styledMark(item.attributes.style) ?? type),
      indent: inside.indent,
      blocks: background ? [{ kind: 'colored', background, blocks }] : blocks,
    });
  };
  /** Editors put a nested list beside its item instead of into it. */
  const addBeside = (child: HtmlElement) => {
    const blocks = layOut([child], inList, tagStyles);
    const before = items.at(-1);
    if (before) before.blocks.push(...blocks);
    else if (blocks.length > 0) items.push({ marker: listMarker(start, 'none'), indent: 0, blocks });
  };
  for (const child of elementsOf(element)) {
    if (child.tag === 'li') addItem(child);
    else addBeside(child);
  }
  return items.length > 0 ? { kind: 'list', items } : undefined;
};

interface MergedCell extends HtmlCell {
  /** How many rows the cell covers. */
  height: number;
}

/**
 * Adds an empty cell wherever one from above reaches down. Otherwise the cells after it would be in the wrong
 * column.
 */
function withCellsBelow(rows: MergedCell[][]): HtmlCell[][] {
  let below: (MergedCell & { column: number })[] = [];
  return rows.map((row) => {
    const fromAbove = below;
    below = [];
    const cells: HtmlCell[] = [];
    let column = 0;
    const add = ({ height, ...cell }: MergedCell) => {
      // Without a limit, a row could have a cell from each of a thousand rows above it.
      if (height > 1 && below.length < MAX_COLUMNS)
        below.push({ ...cell, blocks: [], height: height - 1, column });
      cells.push(cell);
      column += cell.span;
    };
    for (const cell of row) {
      while (fromAbove[0]?.column <= column) add(fromAbove.shift()!);
      add(cell);
    }
    fromAbove.forEach(add);
    return cells;
  });
}

const table: Structure = (element, place, tagStyles, tableGround) => {
  const cellOf = (cell: HtmlElement, around: Place, ground?: string): MergedCell => {
    const { inside, background = ground } = enter(around, cell, tagStyles);
    return {
      blocks: layOut(cell.children, inside, tagStyles),
      span: Math.min(numberOf(cell.attributes.colspan) || 1, MAX_COLUMNS),
      height: numberOf(cell.attributes.rowspan) || 1,
      ...(background && { background }),
    };
  };
  const rowsOf = (part: HtmlElement, around: Place, ground?: string): MergedCell[][] =>
    elementsOf(part).flatMap((child) => {
      if (child.tag === 'caption') return [[cellOf(child, around)]];
      const { inside, background = ground } = enter(around, child, tagStyles);
      if (child.tag === 'tr') return [elementsOf(child).map((cell) => cellOf(cell, inside, background))];
      return /^t(?:head|body|foot)$/.test(child.tag) ? rowsOf(child, inside, background) : [];
    });
  const rows = withCellsBelow(rowsOf(element, { ...place, indent: 0 }, tableGround)).filter((row) =>
    row.some(({ blocks }) => blocks.length > 0),
  );
  return rows.length > 0 ? { kind: 'table', rows } : undefined;
};

function sizesOf({ attributes }: HtmlElement) {
  const { width, height, display } = Object.fromEntries(declarations(attributes.style));
  return {
    width: display === 'none' ? 0 : (numberOf(width) ?? numberOf(attributes.width)),
    height: numberOf(height) ?? numberOf(attributes.height),
  };
}

const structures: Record<string, Structure | undefined> = {
  ul: list,
  ol: list,
  table,
  hr: () => ({ kind: 'rule' }),
  img: (element, { href }) => {
    const { src, alt = '' } = element.attributes;
    return src ? { kind: 'picture', picture: { src, alt, href, ...sizesOf(element) } } : undefined;
  },
  iframe: (element) => {
    const { src, title = '' } = element.attributes;
    return src ? { kind: 'frame', frame: { src, title, ...sizesOf(element) } } : undefined;
  },
  blockquote: ({ children }, place, tagStyles) => {
    const blocks = layOut(children, { ...place, indent: 0 }, tagStyles);
    return blocks.length > 0 ? { kind: 'quote', blocks } : undefined;
  },
};

function layOut(nodes: HtmlNode[], start: Place, tagStyles: TagStyles): HtmlBlock[] {
  const blocks: HtmlBlock[] = [];
  const line = htmlLine();

  const add = (content: HtmlContent, { align, indent }: Place) =>
    blocks.push({ ...content, ...(align && !isStart(align) && { align }), ...(indent > 0 && { indent }) });

  const endLine = (place: Place) => {
    const spans = line.end();
    if (spans) add({ kind: 'text', spans, ...(place.heading && { heading: place.heading }) }, place);
  };

  const walk = (children: HtmlNode[], place: Place) => {
    for (const child of children) {
      if (typeof child === 'string') line.write(child, place);
      else if (child.tag === 'br') line.break(place.style);
      else if (lineTags.has(child.tag) || structures[child.tag]) visitBlock(child, place);
      else visitInline(child, place);
    }
  };

  const visitInline = (element: HtmlElement, place: Place) => {
    const { inside, background } = enter(place, element, tagStyles);
    if (background) inside.style = { ...inside.style, backgroundColor: background };
    if (element.tag === 'q') line.write('“', inside);
    walk(element.children, inside);
    if (element.tag === 'q') line.write('”', inside);
  };

  const visitBlock = (element: HtmlElement, place: Place) => {
    const { tag, children } = element;
    const { inside, background } = enter(place, element, tagStyles);
    const structure = structures[tag];
    endLine(place);
    const before = blocks.length;
    if (structure) {
      const content = structure(element, inside, tagStyles, background);
      const isColored = background && /^(?:ul|ol|blockquote)$/.test(tag);
      if (content) add(isColored ? { kind: 'colored', background, blocks: [content] } : content, inside);
    } else if (background) {
      const content = layOut(children, { ...inside, indent: 0 }, tagStyles);
      if (content.length > 0) add({ kind: 'colored', background, blocks: content }, inside);
    } else {
      walk(children, inside);
      endLine(inside);
    }
    const isApart = paragraphTags.has(tag) && !(place.isInList && structure === list);
    if (!isApart || blocks.length === before) return;
    blocks[before].isApartBefore = true;
    blocks.at(-1)!.isApartAfter = true;
  };

  walk(nodes, start);
  endLine(start);
  return blocks;
}

const isFreeLine = (block: HtmlBlock | undefined) =>
  block?.kind === 'text' && block.spans.every(({ text }) => text.trim() === '');

/** Turns an HTML tree into blocks below each other, with the final styles of their texts. */
export function layOutHtml(nodes: HtmlNode[], options: HtmlLayoutOptions = {}): HtmlBlock[] {
  const { size = FontSizes.NORMAL, tagStyles } = options;
  const blocks = layOut(nodes, { style: {}, size, indent: 0, isPre: false, isInList: false }, tagStyles);
  // Editors often leave empty lines at the end.
  while (isFreeLine(blocks.at(-1))) blocks.pop();
  return blocks;
}

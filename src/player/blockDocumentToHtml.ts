import { readList, readNumber, readRecords, readText } from '../core/lib/readValues';

interface Range {
  offset: number;
  length: number;
}

interface Block {
  text?: string;
  type?: string;
  /** How far a list item is indented. */
  depth?: number;
  inlineStyleRanges?: (Range & { style: string })[];
  entityRanges?: (Range & { key: number | string })[];
}

/** A text with its formats listed beside it: the way in which the platform's editors store texts. */
export interface BlockDocument {
  blocks?: Block[];
  entityMap?: Record<string, { type?: string; data?: { url?: string; src?: string; alt?: string } }>;
}

const escapes: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };
const escaped = (text: unknown) => readText(text).replace(/[&<>"]/g, (found) => escapes[found]);

const inlineTags: Record<string, string | undefined> = {
  BOLD: 'b',
  ITALIC: 'i',
  UNDERLINE: 'u',
  STRIKETHROUGH: 's',
  CODE: 'code',
};

const lists: Record<string, string | undefined> = {
  'unordered-list-item': 'ul',
  'ordered-list-item': 'ol',
};

/** Lists within lists are numbered with letters, then with Roman numerals, then with numbers again. */
const NUMBERS = ['1', 'a', 'i'];

const blockTags: Record<string, string | undefined> = {
  'header-one': 'h1',
  'header-two': 'h2',
  'header-three': 'h3',
  'header-four': 'h4',
  'header-five': 'h5',
  'header-six': 'h6',
  blockquote: 'blockquote',
  'code-block': 'pre',
  'unordered-list-item': 'li',
  'ordered-list-item': 'li',
};

function contentOf(block: Block, entityMap: BlockDocument['entityMap']): string {
  const text = readText(block.text);
  const styles = readRecords(block.inlineStyleRanges);
  const entities = readRecords<Range & { key: string }>(block.entityRanges);
  const edges = [...styles, ...entities].flatMap(({ offset, length }) => [offset, offset + length]);
  const cuts = [...new Set([0, text.length, ...edges])].sort((one, other) => one - other);
  const piece = (start: number, index: number) => {
    const covers = ({ offset, length }: Range) => offset <= start && start < offset + length;
    const entity = entityMap?.[entities.find(covers)?.key ?? ''];
    const { url, src, alt } = entity?.data ?? {};
    if (entity?.type === 'IMAGE' && src) return `<img src="${escaped(src)}" alt="${escaped(alt)}">`;
    const tags = styles.filter(covers).flatMap(({ style }) => inlineTags[style] ?? []);
    const plain = escaped(text.slice(start, cuts[index + 1])).replace(/\n/g, '<br>');
    const styled = tags.reduce((inner, tag) => `<${tag}>${inner}</${tag}>`, plain);
    return url ? `<a href="${escaped(url)}">${styled}</a>` : styled;
  };
  return cuts.slice(0, -1).map(piece).join('');
}

/** Returns HTML for `HtmlView`; "" if the document has no blocks. */
export function blockDocumentToHtml({ blocks, entityMap }: BlockDocument): string {
  const open: { list: string; depth: number }[] = [];
  const turnTo = (list: string | undefined, depth: number) => {
    let turn = '';
    let last = open.at(-1);
    while (last && (!list || last.depth > depth || (last.depth === depth && last.list !== list))) {
      turn += `</${last.list}>`;
      open.pop();
      last = open.at(-1);
    }
    if (!list || last?.depth === depth) return turn;
    open.push({ list, depth });
    return `${turn}<${list}${list === 'ol' && depth > 0 ? ` type="${NUMBERS[depth % 3]}"` : ''}>`;
  };
  const written = readList(blocks).map((block) => {
    const tag = blockTags[block.type ?? ''] ?? 'p';
    const turn = turnTo(lists[block.type ?? ''], readNumber(block.depth, 0));
    return `${turn}<${tag}>${contentOf(block, entityMap)}</${tag}>`;
  });
  return written.join('') + turnTo(undefined, 0);
}

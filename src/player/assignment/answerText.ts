import { parseJson } from '../../core/lib/parseJson';
import { readRecords } from '../../core/lib/readValues';
import type { BlockDocument } from '../blockDocumentToHtml';

/** The plain text of a block document, a line for each of its blocks. */
export const parseBlocksToText = (document: string): string =>
  readRecords(parseJson<BlockDocument>(document)?.blocks)
    .map(({ text = '' }) => text)
    .join('\n');

/** A plain text as the JSON text of a block document; "" stays empty. */
export function parseTextToBlocs(text: string): string {
  if (text === '') return '';
  const blocks = text.split('\n').map((line, index) => ({
    key: `line${index}`,
    text: line,
    type: 'unstyled',
    depth: 0,
    inlineStyleRanges: [],
    entityRanges: [],
    data: {},
  }));
  return JSON.stringify({ entityMap: {}, blocks });
}

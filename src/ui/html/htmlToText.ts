import { blockSpans } from './blocks';
import { layOutHtml } from './layOutHtml';
import { parseHtml } from './parseHtml';

/** The readable text of HTML, a line for each paragraph, list item and table row. */
export const htmlToText = (html: string): string =>
  blockSpans(layOutHtml(parseHtml(html)))
    .map(({ text }) => text)
    .join('')
    .trim();

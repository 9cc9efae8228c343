import { type HtmlNode, parseHtml } from './parseHtml';

const textOf = (node: HtmlNode): string =>
  typeof node === 'string' ? node : node.children.map(textOf).join('');

/** The words of an HTML text, for places that show plain text only. */
export const htmlToText = (html: string): string => parseHtml(html).map(textOf).join('');

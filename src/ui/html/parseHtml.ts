import { Parser } from 'htmlparser2';
import { frameAddress, linkAddress, pictureAddress } from './htmlAddresses';

export interface HtmlElement {
  tag: string;
  attributes: Record<string, string>;
  children: HtmlNode[];
  parent: HtmlElement | null;
}

export type HtmlNode = HtmlElement | string;

const words = (text: string) => new Set(text.split(' '));

const known = words(
  'a abbr address article aside b big blockquote br caption center cite code dd del details dfn div dl dt em ' +
    'figcaption figure font footer h1 h2 h3 h4 h5 h6 header hr i iframe img ins kbd label li main mark nav ol p ' +
    'pre q s samp section small span strike strong sub summary sup table tbody td tfoot th thead time tr tt u ul var',
);

/** These elements are removed with their content. Of other unknown elements, the content stays. */
const dropped = words(
  'applet audio canvas embed frame frameset input math noembed noframes noscript object plaintext script select ' +
    'style svg template textarea title video xmp',
);

const general = ['style', 'align', 'dir'];
const ownAttributes: Record<string, string[]> = {
  a: ['href', 'title'],
  font: ['color'],
  iframe: ['src', 'width', 'height', 'title'],
  img: ['src', 'alt', 'width', 'height'],
  ol: ['start', 'type'],
  table: ['bgcolor'],
  tbody: ['bgcolor'],
  td: ['bgcolor', 'colspan', 'rowspan'],
  tfoot: ['bgcolor'],
  th: ['bgcolor', 'colspan', 'rowspan'],
  thead: ['bgcolor'],
  tr: ['bgcolor'],
};

const addresses: Record<string, [attribute: string, read: (value?: string) => string | undefined]> = {
  a: ['href', linkAddress],
  iframe: ['src', frameAddress],
  img: ['src', pictureAddress],
};

// Deeper nesting comes from broken or hostile HTML, and functions that walk the tree would run out of stack.
const MAX_DEPTH = 100;

function allowed(tag: string, given: Record<string, string>): Record<string, string> {
  const attributes: Record<string, string> = {};
  for (const name of [...general, ...(ownAttributes[tag] ?? [])]) {
    if (given[name] !== undefined) attributes[name] = given[name];
  }
  const [name, read] = addresses[tag] ?? [];
  if (name && read) {
    const address = read(attributes[name]);
    if (address) attributes[name] = address;
    else delete attributes[name];
  }
  return attributes;
}

/** A pasted picture is part of the text. Parsing its megabytes letter by letter would freeze a phone. */
function setPicturesAside(html: string) {
  const pictures: string[] = [];
  const rest = html.replace(
    /(;base64,)([\w+/=\r\n]{1000,})/g,
    (_, start, data) => `${start}~${pictures.push(data) - 1}~`,
  );
  const putBack = (address: string) =>
    address.replace(/(;base64,)~(\d+)~/g, (mark, start, index) =>
      pictures[index] ? start + pictures[index].replace(/[\r\n]+/g, '') : mark,
    );
  return { rest, putBack };
}

/** Whether there is a tag in a text that came as HTML. Without one, it is a plain text whose "&" is "&amp;". */
export const hasTag = (html: string): boolean => /<[a-z!/]/i.test(html);

const withLines = (text: string) => text.trim().replace(/\r?\n/g, '<br>');

/** Parses HTML, and keeps only the elements and attributes that are listed above. */
export function parseHtml(html: string): HtmlNode[] {
  const { rest, putBack } = setPicturesAside(hasTag(html) ? html : withLines(html));
  const root: HtmlElement = { tag: '', attributes: {}, children: [], parent: null };
  const open = [root];
  let hiddenDepth = 0;
  const parser = new Parser(
    {
      onopentag(tag, given) {
        if (hiddenDepth > 0 || dropped.has(tag)) {
          hiddenDepth++;
          return;
        }
        const parent = open.at(-1)!;
        if (!known.has(tag) || open.length > MAX_DEPTH) {
          open.push(parent);
          return;
        }
        const attributes = allowed(tag, given);
        if (tag === 'img' && attributes.src) attributes.src = putBack(attributes.src);
        const element: HtmlElement = { tag, attributes, children: [], parent };
        parent.children.push(element);
        open.push(element);
      },
      ontext(given) {
        if (hiddenDepth > 0) return;
        const text = putBack(given);
        const { children } = open.at(-1)!;
        const last = children.length - 1;
        if (typeof children[last] === 'string') children[last] += text;
        else children.push(text);
      },
      onclosetag() {
        if (hiddenDepth > 0) hiddenDepth--;
        else open.pop();
      },
    },
    { decodeEntities: true },
  );
  parser.end(rest);
  return root.children;
}

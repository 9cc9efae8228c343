import { expect, it } from 'vitest';
import { htmlToText } from '../ui/html/htmlToText';
import { blockDocumentToHtml } from './blockDocumentToHtml';

it('writes formats, links, lists and pictures', () => {
  const html = blockDocumentToHtml({
    blocks: [
      {
        text: 'a <b> c',
        inlineStyleRanges: [
          { offset: 0, length: 4, style: 'BOLD' },
          { offset: 2, length: 5, style: 'ITALIC' },
        ],
        entityRanges: [{ offset: 6, length: 1, key: 0 }],
      },
      { text: 'one', type: 'ordered-list-item' },
      { text: 'two', type: 'ordered-list-item' },
      { text: ' ', type: 'atomic', entityRanges: [{ offset: 0, length: 1, key: 1 }] },
    ],
    entityMap: {
      0: { type: 'LINK', data: { url: 'https://a.test/?b="c"' } },
      1: { type: 'IMAGE', data: { src: 'https://a.test/p.png' } },
    },
  });
  expect(html).toBe(
    '<p><b>a </b><i><b>&lt;b</b></i><i>&gt; </i><a href="https://a.test/?b=&quot;c&quot;"><i>c</i></a></p>' +
      '<ol><li>one</li><li>two</li></ol><p><img src="https://a.test/p.png" alt=""></p>',
  );
  expect(blockDocumentToHtml({})).toBe('');
});

it('numbers lists within lists on their own, and goes on after them', () => {
  const items: [string, number, string?][] = [
    ['one', 0],
    ['a', 1],
    ['i', 2],
    ['bullet', 1, 'unordered-list-item'],
    ['two', 0],
  ];
  const blocks = items.map(([text, depth, type = 'ordered-list-item']) => ({ text, depth, type }));
  expect(htmlToText(blockDocumentToHtml({ blocks }))).toBe('1. one\na. a\ni. i\n• bullet\n2. two');
});

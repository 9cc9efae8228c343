import { expect, test, vi } from 'vitest';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { blockSpans } from './blocks';
import { htmlToText } from './htmlToText';
import { layOutHtml } from './layOutHtml';
import { parseHtml } from './parseHtml';
import { sanitizeHtml } from './sanitizeHtml';

test.each([
  ['scripts', 'a<script>steal()</script>b', 'ab'],
  ['a script that never ends', 'a<script>steal()', 'a'],
  [
    'event attributes',
    '<img src="https://x.org/a.png" onerror="steal()">',
    '<img src="https://x.org/a.png">',
  ],
  ['a script as a link', '<a href="javascript:steal()">a</a>', '<a>a</a>'],
  ['a hidden script link', '<a href=" java\nscript&colon;steal()">a</a>', '<a>a</a>'],
  ['a page as a link', '<a href="data:text/html,<script>1</script>">a</a>', '<a>a</a>'],
  [
    'frames and drawings',
    'a<iframe src="https://x.org"></iframe><svg><a href="https://x.org">s</a></svg>b',
    'ab',
  ],
  [
    'markup in attributes',
    '<a title="&quot;><script>" href="tel:1">a</a>',
    '<a href="tel:1" title="&quot;&gt;&lt;script&gt;">a</a>',
  ],
  [
    'styles that load or cover',
    '<p style="color: red; position: fixed; background-color: url(//x)">a</p>',
    '<p style="color: red">a</p>',
  ],
  ['markup written as text', '&lt;script&gt;', '&lt;script&gt;'],
  ['unknown tags around text', '<o:p>a</o:p><blink>b</blink>', 'ab'],
  [
    'links without a scheme',
    '<a href="//x.org">a</a><a href="www.x.org">b</a>',
    '<a href="https://x.org">a</a><a href="https://www.x.org">b</a>',
  ],
])('only what is allowed is left of %s', (_, html, safe) => {
  expect(sanitizeHtml(html)).toBe(safe);
});

test.each([
  ['<p>One</p>\n <p>two<br>three &amp; four</p><p><br></p>', 'One\ntwo\nthree & four'],
  ['a <b> b </b> c\n\n d', 'a b c d'],
  ['<ul><li>a<ul><li>b</li></ul></li></ul><ol start="3"><li>c</li><li>d</li></ol>', '• a\n• b\n3. c\n4. d'],
  ['<ol type="i"><li>a</li><ol type="A"><li>b</li></ol><li>c</li></ol>', 'i. a\nA. b\nii. c'],
  [
    '<ol style="list-style-type: lower-alpha"><li>a</li><li style="list-style: none">b</li><li>c</li></ol>',
    'a. a\nb\nc. c',
  ],
  [
    '<ul style="list-style: decimal inside"><li>a</li></ul><ol style="list-style-type:disc"><li>b</li></ol>',
    '1. a\n• b',
  ],
  [
    '<ol style="list-style: decimal outside none"><li>a</li></ol><ul style="list-style: none outside none"><li>b</li></ul>',
    '1. a\nb',
  ],
  [
    'how&nbsp;<b>long</b>&nbsp;10&nbsp;km is,&nbsp;कितनी&nbsp;दूर&nbsp;!',
    'how long\u00a010\u00a0km is, कितनी दूर\u00a0!',
  ],
  [
    '<p>Watch:</p><iframe src="//www.youtube-nocookie.com/embed/a-B_1?rel=0&amp;start=30"></iframe><iframe src="https://x.org" title="A crane"></iframe>',
    'Watch:\nhttps://www.youtube.com/watch?v=a-B_1&t=30\nA crane',
  ],
  ['R&amp;D  has\nmoved\n\ntwice\n', 'R&D has\nmoved\n\ntwice'],
  ['<table><tr><th>a</th><th>b</th></tr><tr><td>c</td><td>d</td></tr></table>', 'a  b\nc  d'],
  ['x<sup>2</sup> H<sub>2</sub>O 1<sup>st</sup>', 'x² H₂O 1st'],
  ['<pre>a\n  b</pre>', 'a\n  b'],
  ['<img src="https://x.org/a.png">', ''],
  ['<b style="__proto__:x">a</b>', 'a'],
  [`${'<div>'.repeat(20_000)}deep`, 'deep'],
  // A regular expression that starts again at each space would take minutes.
  [`<pre>${' '.repeat(400_000)}x</pre>`, 'x'],
  [`<p style="background:red${' '.repeat(400_000)}x">a</p>`, 'a'],
  [`<p style="background:${'url(rgb('.repeat(100_000)}">a</p>`, 'a'],
  [`<p style="background:${'rgb('.repeat(100_000)}">a</p>`, 'a'],
])('turns HTML into lines of text: %#', (html, text) => {
  expect(htmlToText(html)).toBe(text);
});

const BLUE = 'rgb(0, 0, 255)';
const RED = 'rgb(255, 0, 0)';
const WHITE = 'rgb(255, 255, 255)';
test.each<[string, string, [text: string, span: number, ground?: string][][]]>([
  [
    'the backgrounds that office programs write',
    '<tr><td style="background:#0000ff;mso-a:b">a</td><td style="background:red none repeat scroll 0% 0%">b</td></tr>',
    [
      [
        ['a', 1, BLUE],
        ['b', 1, RED],
      ],
    ],
  ],
  [
    'backgrounds of rows and heads, and white cells on them',
    '<thead style="background:blue"><tr><th>a</th></tr></thead>' +
      '<tr bgcolor="red"><td>b</td><td bgcolor="#FFFFFF">c</td></tr>',
    [
      [['a', 1, BLUE]],
      [
        ['b', 1, RED],
        ['c', 1, WHITE],
      ],
    ],
  ],
  [
    'one colour for pictures and gradients',
    '<tr><td style="background:url(red.png)">a</td><td style="background:url(&quot;blue.png&quot;) #f00">b</td>' +
      '<td style="background-image:linear-gradient(to right, transparent, rgb(255, 0, 0) 10%, blue)">c</td>' +
      '<td style="background-color:blue; background-image:linear-gradient(red, navy)">d</td></tr>' +
      '<tr><td style="background:linear-gradient(red, navy); -webkit-background-clip:text">e</td>' +
      '<td style="background:linear-gradient(red, navy) text red">f</td>' +
      '<td style="background-clip:text; background-image:linear-gradient(red, navy)">g</td></tr>',
    [
      [
        ['a', 1],
        ['b', 1, RED],
        ['c', 1, RED],
        ['d', 1, BLUE],
      ],
      [
        ['e', 1],
        ['f', 1],
        ['g', 1],
      ],
    ],
  ],
  [
    'cells merged over columns and rows',
    '<tr><td>a</td><td rowspan="3" colspan="2">b</td><td>c</td></tr><tr><td>d</td><td>e</td></tr><tr><td>f</td></tr>',
    [
      [
        ['a', 1],
        ['b', 2],
        ['c', 1],
      ],
      [
        ['d', 1],
        ['', 2],
        ['e', 1],
      ],
      [
        ['f', 1],
        ['', 2],
      ],
    ],
  ],
])('tables have %s', (_, rows, cells) => {
  const [table] = layOutHtml(parseHtml(`<table>${rows}</table>`));
  const read = (table.kind === 'table' ? table.rows : []).map((row) =>
    row.map(({ blocks, span, background }) => {
      const text = blockSpans(blocks).map((piece) => piece.text);
      return [text.join(''), span, ...(background ? [background] : [])];
    }),
  );
  expect(read).toEqual(cells);
});

test('a row of a table holds few of the cells from above, however many reach down to it', () => {
  const rows = '<tr><td rowspan="9999">a</td></tr>'.repeat(100);
  const [table] = layOutHtml(parseHtml(`<table>${rows}</table>`));
  expect(table.kind === 'table' && table.rows.map(({ length }) => length)).toEqual(
    Array.from({ length: 100 }, (_, index) => Math.min(index, 20) + 1),
  );
});

test('a white card on a coloured background stays white', () => {
  const card = (ground: string, content: string) =>
    `<table style="background:${ground}"><tr><td>${content}</td></tr></table>`;
  const groundOf = (html: string) => {
    const [outer] = layOutHtml(parseHtml(html));
    const [inner] = outer.kind === 'table' ? outer.rows[0][0].blocks : [];
    return inner.kind === 'table' ? inner.rows[0][0].background : 'none';
  };
  expect(groundOf(card('navy', card('white', '<p style="color:#333">a</p>')))).toBe(WHITE);
  expect(groundOf(card('white', card('white', 'a')))).toBeUndefined();
});

test.each([
  ['color:transparent; background:linear-gradient(red, navy); -webkit-background-clip:text', undefined],
  ['background:linear-gradient(red, navy) text; color:#0000', undefined],
  ['background-clip:text; color:navy', 'rgb(0, 0, 128)'],
  ['color:transparent', 'rgba(0, 0, 0, 0)'],
])('only letters that would show a gradient lose their transparent colour: %s', (style, color) => {
  const html = `<span style="${style}">a</span>`;
  for (const written of [html, sanitizeHtml(html)]) {
    expect(blockSpans(layOutHtml(parseHtml(written)))[0].style.color).toBe(color);
  }
});

test('the mark of a list item moves along with its text', () => {
  const [list] = layOutHtml(parseHtml('<ul><li style="margin-left: 36pt"><p>a</p></li></ul>'));
  expect(list.kind === 'list' && list.items).toMatchObject([{ indent: 48, blocks: [{ kind: 'text' }] }]);
  expect(list.kind === 'list' && list.items[0].blocks[0].indent).toBeUndefined();
});

test.each([
  [false, ['right', 'right', 'center', 'right']],
  [true, [undefined, undefined, 'center', undefined]],
])('in an app that runs from right to left (%s), texts at the right simply begin there', (isRTL, places) => {
  vi.spyOn(LocalesHelper, 'isRTL').mockReturnValue(isRTL);
  const html =
    '<p style="text-align: right">a</p><p align="right">b</p><p align="center">c</p>' +
    '<center><p align="right">d</p></center>';
  expect(layOutHtml(parseHtml(html)).map(({ align }) => align)).toEqual(places);
});

test('long pasted pictures stay whole, each in its place', () => {
  const start = 'data:image/png;base64,';
  const [first, second] = ['iVBOR/'.repeat(300), 'R0lGO+'.repeat(300)];
  const html = `<img src="${start}${first}\r\n${first}=="><b>a</b><img src='${start}AA=='><img src=${start}${second}>`;
  const pictures = parseHtml(html).flatMap((node) =>
    typeof node === 'string' ? [] : (node.attributes.src ?? []),
  );
  expect(pictures).toEqual([`${start}${first}${first}==`, `${start}AA==`, start + second]);
  expect(parseHtml(`url(${start}${first})`)).toEqual([`url(${start}${first})`]);
});

import { fireEvent, render, screen } from '@testing-library/react';
import { StyleSheet } from 'react-native';
import { describe, expect, it, vi } from 'vitest';
import { LocalesHelper } from '../core/languages/LocalesHelper';
import { clipboard } from '../platform/clipboard';
import { directionMark } from '../platform/directionMark';
import { links } from '../platform/links';
import { AppText, type AppTextProps } from './AppText';
import { installNotices } from './dialogs/installNotices';
import { Snackbar } from './dialogs/Snackbar';
import { SnackbarHost } from './dialogs/SnackbarHost';
import { webAddress } from './webAddress';

vi.mock('../platform/directionMark', { spy: true });

const draw = (props: AppTextProps) => render(<AppText testID="text" {...props} />).getByTestId('text');

it.each<[string, AppTextProps, Partial<CSSStyleDeclaration>]>([
  ['its type', {}, { fontSize: '14px', lineHeight: '19.6px' }],
  ['one size less', { oddSize: true }, { fontSize: '13px', lineHeight: '19.6px' }],
  ['a style', { style: { fontSize: 20, lineHeight: 40 } }, { fontSize: '20px', lineHeight: '19.6px' }],
  ['a line height', { lineHeight: 24 }, { lineHeight: '24px' }],
  ['what can still be read', { type: 'XXSBOLD', oddSize: true }, { fontSize: '11px' }],
  ['what a due date needs', { type: 'STATENORMAL' }, { fontSize: '12px' }],
])('sizes a text by %s', (_, props, expected) => {
  expect(getComputedStyle(draw({ ...props, children: 'text' }))).toMatchObject(expected);
});

it.each([
  [true, 'Stay safe.', 'ltr', 'right'],
  [true, 'ابق آمنا.', 'rtl', 'start'],
  [true, 'اقرأ Safety first.', 'rtl', 'start'],
  [true, 'Safety first: اقرأ.', 'ltr', 'right'],
  [true, 'Mila – تم التسجيل.', 'rtl', 'start'],
  [true, '3 Modules.', 'ltr', 'right'],
  [true, '2 / 4', 'ltr', 'right'],
  [true, '٢ / ٤', 'ltr', 'right'],
  [true, [-11, '%'], 'ltr', 'right'],
  [true, [<b key="b">الدرجة:</b>, ' 75%'], 'rtl', 'start'],
  [true, '2.', 'rtl', 'start'],
  [true, '…', 'rtl', 'start'],
  [false, '3: اقرأ Safety first.', 'rtl', 'left'],
  [false, 'Stay safe.', 'ltr', 'start'],
])('in a right-to-left layout (%s), "%s" runs %s', (isRTL, children, direction, textAlign) => {
  vi.spyOn(LocalesHelper, 'isRTL').mockReturnValue(isRTL);
  const style = getComputedStyle(draw({ children }));
  expect([style.direction, style.textAlign]).toEqual([direction, textAlign]);
});

it.each([
  ['Mila – تم التسجيل.', '<Mila – تم التسجيل.'],
  ['Welcome!\nتم تسجيلكم جميعا.', '>Welcome!\nتم تسجيلكم جميعا.'],
])('on Android, begins with a mark for the direction of the first line: %j', (children, drawn) => {
  vi.spyOn(LocalesHelper, 'isRTL').mockReturnValue(true);
  const markOf = vi.mocked(directionMark);
  markOf.mockImplementation((style) => (StyleSheet.flatten(style)?.writingDirection === 'rtl' ? '<' : '>'));
  expect(draw({ children }).textContent).toBe(drawn);
  markOf.mockReturnValue('');
});

it.each([
  ['Not started', 'break-word'],
  ['x'.repeat(50), 'anywhere'],
  [['x'.repeat(50), <b key="b">!</b>], 'anywhere'],
])('breaks inside words only where one is very long: %s', (children, wordWrap) => {
  expect(getComputedStyle(draw({ children })).getPropertyValue('word-wrap')).toBe(wordWrap);
});

it.each<[AppTextProps, string]>([
  [{ children: '  two  ' }, 'two'],
  [{ children: '  two  ', trimSpaces: false }, '  two  '],
  [{ children: 'two', uppercase: true }, 'TWO'],
  [{ children: 2, uppercase: true }, '2'],
])('draws %o as %j', (props, text) => expect(draw(props).textContent).toBe(text));

describe('links in a text', () => {
  it('keeps every line break and space', () => {
    const text = ' one\ntwo  three\tfour\r\n\nhttps://korval.example/a five ';
    const drawn = draw({ linkify: true, children: text });
    expect(drawn.textContent).toBe(' one\ntwo  three four\n\nhttps://korval.example/a five ');
    // A node for each word would make long texts slow.
    expect(drawn.firstChild?.childNodes).toHaveLength(3);
    expect(screen.getByRole('link').textContent).toBe('https://korval.example/a');
  });

  it('draws nothing for content that is no text', () => {
    expect(render(<AppText linkify>{5}</AppText>).container.textContent).toBe('');
  });

  it('copies a link that cannot be opened, and says so', async () => {
    installNotices();
    const open = vi.spyOn(links, 'open').mockResolvedValue(false);
    const copy = vi.spyOn(clipboard, 'copy').mockResolvedValue(true);
    render(<SnackbarHost />);
    draw({ linkify: true, children: 'see www.korval.com.' });
    fireEvent.click(screen.getByRole('link'));
    expect(await screen.findByTestId('snackbar')).toBeTruthy();
    expect(open).toHaveBeenCalledWith('https://www.korval.com');
    expect(copy).toHaveBeenCalledWith('www.korval.com.');
    Snackbar.dismiss();
  });

  it.each([
    ['HTTP://Korval.com/?a=b#c', 'HTTP://Korval.com/?a=b#c'],
    ['(https://en.example.org/wiki/A_(b)).', 'https://en.example.org/wiki/A_(b)'],
    ['"korval.com",', 'https://korval.com'],
    ['\u200ekorval.com', 'https://korval.com'],
    ['korval.co.uk:80/a', 'https://korval.co.uk:80/a'],
    ['me@korval.com', undefined],
    ['end.Next', undefined],
    ['javascript://korval.com', undefined],
    ['3.14', undefined],
    [`https://korval.com/${'a'.repeat(2048)}`, undefined],
  ])('finds the web address in %j', (word, address) => expect(webAddress(word)).toBe(address));
});

import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { ColorHelper } from '../core/theme/ColorHelper';
import { links } from '../platform/links';
import { HtmlView } from './HtmlView';
import { textTypeStyle } from './textStyles';

test('a pressed link opens once: outside the app, or through onLinkPress', () => {
  const open = vi.spyOn(links, 'open').mockResolvedValue(true);
  const { rerender } = render(<HtmlView html='See <a href="https://x.org/a">the <b>page</b></a>' />);
  fireEvent.click(screen.getByText('page'));
  expect(open.mock.calls).toEqual([['https://x.org/a']]);

  const onLinkPress = vi.fn();
  rerender(<HtmlView html='<a href="mailto:a@x.org">Write</a>' onLinkPress={onLinkPress} />);
  const link = screen.getByRole('link');
  expect(fireEvent.click(link)).toBe(false);
  expect(onLinkPress).toHaveBeenCalledWith('mailto:a@x.org');
  expect(open).toHaveBeenCalledTimes(1);
});

test('the screen can leave out pictures, and draw them and frames itself; otherwise a link leads to the frame', () => {
  const html = '<p>a<img src="https://x.org/a.png" alt="A chart"></p><iframe src="https://x.org/v"></iframe>';
  const { container, rerender } = render(<HtmlView html={html} />);
  expect(screen.getByRole('img', { name: 'A chart' })).toBeTruthy();
  expect(container.querySelector('iframe')).toBeNull();
  expect(screen.getByRole('link', { name: 'https://x.org/v' })).toBeTruthy();

  rerender(<HtmlView html={html} omitImages renderFrame={({ src }) => <b>{`frame ${src}`}</b>} />);
  expect(screen.queryByRole('img')).toBeNull();
  expect(container.textContent).toBe('aframe https://x.org/v');

  rerender(<HtmlView html={html} renderImage={({ alt }) => <b>{`own ${alt}`}</b>} />);
  expect(container.textContent).toBe('aown A charthttps://x.org/v');
});

test('each word has the weight of its font, or phones would thicken its letters', () => {
  const html = 'bold <span style="font-weight: normal">plain</span> <code>code</code>';
  render(<HtmlView html={html} textStyle={textTypeStyle('BOLD')} />);
  const weights = ['bold', 'plain', 'code'].map(
    (word) => getComputedStyle(screen.getByText(word)).fontWeight,
  );
  expect(weights).toEqual(['700', 'normal', 'normal']);
});

test('elements can be changed before they are drawn', () => {
  const hide = vi.fn((element) => {
    if (element.tag === 'b') element.children = ['changed'];
  });
  const { container } = render(<HtmlView html="<p>a <b>b</b></p>" alterElement={hide} />);
  expect(container.textContent).toBe('a changed');
  expect(hide.mock.calls.map(([{ tag }]) => tag)).toEqual(['p', 'b']);
});

test.each([
  ['', true],
  ['width="300"', true],
  ['width="24"', false],
  ['style="width: 24px"', false],
  ['height="0"', false],
  ['style="display: none"', false],
])('a failed picture offers another try if it is large enough: %s', (size, hasRoom) => {
  const { container } = render(<HtmlView html={`<img src="https://x.org/a.png" ${size}>`} />);
  fireEvent.error(container.querySelector('img')!);
  expect(container.querySelector('img')).toBeNull();
  const again = screen.queryByText('Try again');
  expect(again !== null).toBe(hasRoom);
  if (!again) return;
  fireEvent.click(again);
  expect(container.querySelector('img')).toBeTruthy();
});

const NAVY = '#2d3a4f';
test.each([
  ['pasted black', NAVY, '<span style="color: black">a</span>', '#ffffff'],
  ['a colour that can be read', NAVY, '<span style="color: orange">a</span>', '#ffa500'],
  ['light text on a marker', NAVY, '<span style="background: yellow">a</span>', '#000000'],
  ['pasted black on a pale marker', NAVY, '<mark style="color: black">a</mark>', '#ffffff'],
  [
    'black in a pale cell',
    NAVY,
    '<table bgcolor="#fff2cc"><tr><td style="color: black">a</td></tr></table>',
    '#000000',
  ],
  ['navy in a navy block', '#ffffff', '<p style="background: navy; color: #008">a</p>', '#ffffff'],
  ['yellow on white', '#ffffff', '<span style="color: yellow">a</span>', '#ffff00'],
  ['black where no ground is named', undefined, '<span style="color: black">a</span>', '#000000'],
])('colours that cannot be read on their ground give way: %s', (_, ground, html, color) => {
  render(<HtmlView html={html} ground={ground} textStyle={{ color: 'white' }} />);
  expect(ColorHelper(getComputedStyle(screen.getByText('a')).color).hex()).toBe(color);
});

test('white words stay readable where a cut text has lost the colour behind them', () => {
  const html =
    '<p style="background: navy; color: white">a</p><p><b style="background: navy; color: white">b</b></p>' +
    '<p style="color: yellow">c</p>';
  const colors = () =>
    ['a', 'b', 'c'].map((text) => ColorHelper(getComputedStyle(screen.getByText(text)).color).hex());
  const { rerender } = render(<HtmlView html={html} textStyle={{ color: '#333333' }} numberOfLines={3} />);
  expect(colors()).toEqual(['#333333', '#ffffff', '#ffff00']);
  rerender(<HtmlView html={html} textStyle={{ color: '#333333' }} />);
  expect(colors()).toEqual(['#ffffff', '#ffffff', '#ffff00']);
});

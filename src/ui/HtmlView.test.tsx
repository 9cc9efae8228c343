import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { links } from '../platform/links';
import { HtmlView } from './HtmlView';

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

test('the screen can leave out pictures or draw them itself; frames are drawn only by the screen', () => {
  const html = '<p>a<img src="https://x.org/a.png" alt="A chart"></p><iframe src="https://x.org/v"></iframe>';
  const { container, rerender } = render(<HtmlView html={html} />);
  expect(screen.getByRole('img', { name: 'A chart' })).toBeTruthy();
  expect(container.querySelector('iframe')).toBeNull();

  rerender(<HtmlView html={html} omitImages renderFrame={({ src }) => <b>{`frame ${src}`}</b>} />);
  expect(screen.queryByRole('img')).toBeNull();
  expect(container.textContent).toBe('aframe https://x.org/v');

  rerender(<HtmlView html={html} renderImage={({ alt }) => <b>{`own ${alt}`}</b>} />);
  expect(container.textContent).toBe('aown A chart');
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

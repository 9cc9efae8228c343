import { render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { ColorHelper } from '../../../core/theme/ColorHelper';
import { FlashcardTextItemView } from './FlashcardTextItemView';

const html = '<ul><li>Radio</li></ul><ol><li>Call <a href="https://a.test">us</a></li></ol>';

it('draws lists and links in the light text colour of a dark deck', () => {
  const color = 'rgba(255, 255, 255, 1.00)';
  render(<FlashcardTextItemView itemContent={{ htmlContent: html }} tagsStyles={{ p: { color } }} />);
  const colors = ['Radio', '1.', 'us'].map((text) => getComputedStyle(screen.getByText(text)).color);
  const [bullet] = screen.getAllByRole('listitem')[0].children;
  expect([...colors, getComputedStyle(bullet).backgroundColor]).toEqual(Array(4).fill(color));
});

it('keeps words readable on the marker, the cell and the card behind them', () => {
  const color = '#ffffff';
  const black = 'rgba(0, 0, 0, 1.00)';
  const htmlContent =
    '<p><span style="background:yellow">Harness</span> <span style="color:#111111">Radio</span></p>' +
    '<table><tr><td style="background:#D9E2F3"><p>Wind</p></td></tr></table>';
  render(
    <FlashcardTextItemView
      itemContent={{ htmlContent }}
      tagsStyles={{ p: { color }, span: { color } }}
      ground="#0B2B40"
    />,
  );
  const colors = ['Harness', 'Radio', 'Wind'].map((text) => getComputedStyle(screen.getByText(text)).color);
  expect(colors).toEqual([black, 'rgba(255, 255, 255, 1.00)', black]);
});

it.each([
  ['an orange title on a light deck', '#F5F5F5', '#FFA500'],
  ['black on a deck that names no colour', '0B2B40', '#000000'],
  ['black on what shines through a deck', 'transparent', '#000000'],
])('keeps %s', (_, ground, color) => {
  const htmlContent = `<p><span style="color:${color}">Harness</span></p>`;
  render(<FlashcardTextItemView itemContent={{ htmlContent }} ground={ground} />);
  expect(ColorHelper(getComputedStyle(screen.getByText('Harness')).color).hex()).toBe(color.toLowerCase());
});

import { render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { FlashcardTextItemView } from './FlashcardTextItemView';

const html = '<ul><li>Radio</li></ul><ol><li>Call <a href="https://a.test">us</a></li></ol>';

it('draws lists and links in the light text colour of a dark deck', () => {
  const color = 'rgba(255, 255, 255, 1.00)';
  render(<FlashcardTextItemView itemContent={{ htmlContent: html }} tagsStyles={{ p: { color } }} />);
  const colors = ['Radio', '1.', 'us'].map((text) => getComputedStyle(screen.getByText(text)).color);
  const [bullet] = screen.getAllByRole('listitem')[0].children;
  expect([...colors, getComputedStyle(bullet).backgroundColor]).toEqual(Array(4).fill(color));
});

import { fireEvent, render, screen } from '@testing-library/react';
import { useLayoutEffect } from 'react';
import { expect, it, vi } from 'vitest';
import { FlashcardPageItem } from '../deck/FlashcardPageItem';
import { FlashcardImageItemView } from './FlashcardImageItemView';

const pageItem = new FlashcardPageItem({
  itemType: 2,
  consumableMediaResourceUrl: 'https://a.test/rotor.png',
});
const callbacks = { onLoadStart: vi.fn(), onLoad: vi.fn() };

/** Its picture loads as soon as it is on the page, as cached ones do. */
function CardWithCachedPicture() {
  useLayoutEffect(() => {
    screen.getByRole('presentation').dispatchEvent(new Event('load'));
  }, []);
  return <FlashcardImageItemView pageItem={pageItem} {...callbacks} />;
}

it.each([
  ['an infographic wide enough to read', 400, 4000, '400px'],
  ['a phone’s screenshot within the height', 900, 2100, '180px'],
])('keeps %s', (_, naturalWidth, naturalHeight, width) => {
  const { container } = render(<FlashcardImageItemView pageItem={pageItem} maxHeight={420} {...callbacks} />);
  const picture = screen.getByRole('presentation');
  Object.defineProperties(picture, {
    naturalWidth: { value: naturalWidth },
    naturalHeight: { value: naturalHeight },
  });
  fireEvent.load(picture);
  expect((container.firstElementChild as HTMLElement).style.maxWidth).toBe(width);
});

it('notices that a cached picture has loaded', () => {
  render(<CardWithCachedPicture />);
  expect(callbacks.onLoadStart).toHaveBeenCalledTimes(1);
  expect(callbacks.onLoad).toHaveBeenCalledTimes(1);
});

import { render, screen } from '@testing-library/react';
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

it('notices that a cached picture has loaded', () => {
  render(<CardWithCachedPicture />);
  expect(callbacks.onLoadStart).toHaveBeenCalledTimes(1);
  expect(callbacks.onLoad).toHaveBeenCalledTimes(1);
});

import { render, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { AppText } from '../../ui/AppText';
import { SnapCarousel } from './SnapCarousel';

it('reports the page that has come to rest, also when `index` moved it there instead of a swipe', async () => {
  const onSettled = vi.fn();
  const keys = Array.from({ length: 9 }, (_, at) => `page-${at}`);
  const draw = (index: number) => (
    <SnapCarousel
      {...{ index, keys, onSettled }}
      pageWidth={300}
      renderPage={(at) => <AppText>{`Page ${at}`}</AppText>}
    />
  );
  const { rerender } = render(draw(0));
  expect(screen.queryByText('Page 8')).toBeNull();
  rerender(draw(8));
  expect(screen.getByText('Page 8').closest('[inert]')).toBeNull();
  expect(screen.getByText('Page 7').closest('[inert]')).toBeTruthy();
  await waitFor(() => expect(onSettled.mock.calls).toEqual([[8]]));
});

import { render, screen } from '@testing-library/react';
import { View } from 'react-native';
import { expect, it, vi } from 'vitest';
import { VerticalCarousel } from './VerticalCarousel';

it('a card that locks while it is being swiped goes to its place', () => {
  const carousel = (scrollEnabled: boolean) => (
    <VerticalCarousel scrollEnabled={scrollEnabled}>
      <View />
      <View />
    </VerticalCarousel>
  );
  const { rerender } = render(carousel(true));
  const scroll = vi.fn();
  screen.getByTestId('carousel-scroller').scroll = scroll;
  rerender(carousel(false));
  expect(scroll).toHaveBeenCalledWith(expect.objectContaining({ top: 0 }));
});

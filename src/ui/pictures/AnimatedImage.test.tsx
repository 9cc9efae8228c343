import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { AnimatedImage } from './AnimatedImage';

test('a picture shows once it has loaded', async () => {
  render(<AnimatedImage source={{ uri: 'https://a.test/logo.png' }} />);
  const picture = screen.getByRole('presentation', { hidden: true });
  const opacity = () => Number(getComputedStyle(picture.parentElement!).opacity);
  expect(opacity()).toBe(0);
  fireEvent.load(picture);
  await waitFor(() => expect(opacity()).toBe(1));
});

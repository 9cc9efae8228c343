import { render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { Camera } from './Camera';

it('tells the user and its owner that the device has no camera', async () => {
  const onMissing = vi.fn();
  render(<Camera onMissing={onMissing} />);
  expect(await screen.findByText(/find a camera/)).toBeTruthy();
  expect(onMissing).toHaveBeenCalledTimes(1);
});

import { render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { Camera } from './Camera';

it('says that there is no camera', async () => {
  const onMissing = vi.fn();
  render(<Camera onMissing={onMissing} />);
  expect(await screen.findByText(/find a camera/)).toBeTruthy();
  expect(onMissing).toHaveBeenCalledTimes(1);
});

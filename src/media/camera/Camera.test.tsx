import { render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { Camera } from './Camera';

it('says that there is no camera', async () => {
  render(<Camera />);
  expect(await screen.findByText(/find a camera/)).toBeTruthy();
});

import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { PhoneCamera } from './PhoneCamera';

vi.mock('./Camera', () => ({ Camera: ({ type }: { type: string }) => <p>The {type} camera</p> }));

it('takes photos of other things and of oneself', () => {
  render(<PhoneCamera options={{}} onEnd={vi.fn()} onError={vi.fn()} />);
  const turn = screen.getByRole('button', { name: 'Switch camera' });
  for (const side of ['back', 'front', 'back']) {
    screen.getByText(`The ${side} camera`);
    fireEvent.click(turn);
  }
  expect(screen.getByText('The front camera')).toBeTruthy();
});

import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { SeekBar } from './SeekBar';

it.each([
  ['with levels', 1, { ArrowRight: 3, ArrowLeft: 1, PageUp: 3, PageDown: 1, Home: 0, End: 5 }],
  ['without levels', undefined, { ArrowRight: 2.25, Home: undefined, End: undefined, PageUp: undefined }],
])('a bar %s handles its own keys, and leaves the others to the page', (_, step, places) => {
  const onChange = vi.fn();
  render(<SeekBar value={2} maximum={5} step={step} onChange={onChange} accessibilityLabel="Climbing" />);
  for (const [key, place] of Object.entries(places)) {
    onChange.mockClear();
    const isLeftToPage = fireEvent.keyDown(screen.getByRole('slider'), { key });
    expect([key, isLeftToPage, onChange.mock.lastCall?.[0]]).toEqual([key, place === undefined, place]);
  }
  onChange.mockClear();
  // The browser's way back.
  expect(fireEvent.keyDown(screen.getByRole('slider'), { key: 'ArrowLeft', altKey: true })).toBe(true);
  expect(onChange).not.toHaveBeenCalled();
});

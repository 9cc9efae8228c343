import { render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { ActivityProgress } from './ActivityProgress';

const shown = () =>
  screen.getAllByRole('progressbar').map((bar) => Number(bar.getAttribute('aria-valuenow')));

it('draws a bar for each item, or a single bar with the average if there are too many', () => {
  const { rerender } = render(<ActivityProgress progressValues={[100, 40]} />);
  expect(shown()).toEqual([100, 40]);
  rerender(<ActivityProgress progressValues={[...Array(9).fill(0), 100, 100]} />);
  expect(shown()).toEqual([18]);
});

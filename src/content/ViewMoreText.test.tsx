import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { layOut } from '../../test/layOut';
import { OverlayHost } from '../ui/dialogs/OverlayHost';
import { ViewMoreText } from './ViewMoreText';

it('offers the rest of a text that fits only while the phone is on its side', async () => {
  const text = 'Salt and rain eat at every blade. '.repeat(8).trim();
  render(<ViewMoreText numberOfLines={2}>{text}</ViewMoreText>);
  const texts = () => screen.getAllByText(text);
  const measure = (width: number, short: number, whole: number) => {
    layOut(texts()[0].parentElement, { width, height: short });
    layOut(texts()[1].parentElement, { width, height: whole });
    // The copy for measuring has to be removed: it may contain links that nobody sees.
    expect(texts()).toHaveLength(1);
  };
  measure(800, 40, 40);
  expect(screen.queryByTestId('view-more')).toBeNull();
  measure(350, 40, 80);
  render(<OverlayHost />);
  fireEvent.click(screen.getByTestId('view-more'));
  fireEvent.click(await screen.findByText('Ok'));
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
});

it('offers the rest of a few short lines', () => {
  render(<ViewMoreText numberOfLines={2}>{'Harness\nHelmet\nRadio'}</ViewMoreText>);
  const [short, whole] = screen.getAllByText(/Radio/);
  layOut(short.parentElement, { width: 350, height: 40 });
  layOut(whole.parentElement, { width: 350, height: 60 });
  expect(screen.getByTestId('view-more')).toBeTruthy();
});

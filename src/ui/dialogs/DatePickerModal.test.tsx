import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { DatePickerModal } from './DatePickerModal';

const issued = new Date(2026, 2, 10, 15, 30);

const limits = { minimumDate: issued, maximumDate: new Date(2026, 4, 1) };

function open(value: Date | null, { minimumDate, maximumDate }: Partial<typeof limits> = limits) {
  const onConfirm = vi.fn();
  const onCancel = vi.fn();
  render(<DatePickerModal isVisible value={value} {...{ minimumDate, maximumDate, onConfirm, onCancel }} />);
  const input = screen.getByLabelText('Select a date', { selector: 'input' }) as HTMLInputElement;
  return { input, onConfirm, onCancel, confirm: screen.getByRole('button', { name: 'Confirm' }) };
}

it('confirms a day within its limits, and no other', () => {
  const { input, confirm, onConfirm } = open(new Date(2026, 3, 5));
  expect([input.value, input.min, input.max]).toEqual(['2026-04-05', '2026-03-10', '2026-05-01']);
  for (const typed of ['2026-03-09', '2026-05-02', '']) {
    fireEvent.change(input, { target: { value: typed } });
    fireEvent.click(confirm);
  }
  expect(onConfirm).not.toHaveBeenCalled();
  // This day begins at midnight, which is earlier than `minimumDate`.
  fireEvent.change(input, { target: { value: '2026-03-10' } });
  fireEvent.click(confirm);
  expect(onConfirm.mock.calls).toEqual([[issued]]);
});

it('takes no year of two digits where the screen gives no limits', () => {
  const { input, confirm, onConfirm } = open(issued, {});
  fireEvent.change(input, { target: { value: '0026-03-10' } });
  fireEvent.click(confirm);
  expect(onConfirm).not.toHaveBeenCalled();
});

it('opens on the nearest day that may be picked, and reports none on Cancel', () => {
  const { input, onConfirm, onCancel } = open(new Date(2030, 0, 1));
  expect(input.value).toBe('2026-05-01');
  fireEvent.click(screen.getByRole('button', { name: 'Cancel' }));
  expect(onCancel).toHaveBeenCalledOnce();
  expect(onConfirm).not.toHaveBeenCalled();
});

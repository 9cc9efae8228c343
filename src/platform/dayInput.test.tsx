import { render } from '@testing-library/react';
import { useEffect } from 'react';
import { expect, it, vi } from 'vitest';
import { DayInput } from './dayInput.tsx';

const open = vi.hoisted(() => vi.fn());

interface PickerProps {
  onValueChange: (event: object, day: Date) => void;
  onDismiss?: () => void;
}

// Android's dialog is opened again, and jumps back to the first day, whenever it gets another handler.
vi.mock('@react-native-community/datetimepicker', () => ({
  default: ({ onValueChange, onDismiss }: PickerProps) => {
    // biome-ignore lint/correctness/useExhaustiveDependencies: the package does the same
    useEffect(() => open((day: Date) => onValueChange({}, day)), [onValueChange, onDismiss]);
    return null;
  },
}));

it('stays open while the screen behind renders anew, and reports to its newest owner', () => {
  const [first, second] = [vi.fn(), vi.fn()];
  const day = new Date(2028, 0, 1);
  const { rerender } = render(<DayInput label="Day" value={day} onChange={first} onDismiss={() => {}} />);
  rerender(<DayInput label="Day" value={day} onChange={second} onDismiss={() => {}} />);
  expect(open).toHaveBeenCalledTimes(1);
  open.mock.calls[0][0](day);
  expect([first.mock.calls, second.mock.calls]).toEqual([[], [[day]]]);
});

import { createElement, useState } from 'react';
import type { DayInputProps } from './dayInput';

export const isDayInputDialog = false;

const twoDigits = (count: number) => String(count).padStart(2, '0');

/** The day in the user's time zone, in the format of the browser's date field: "2026-12-25". */
const textOf = (day: Date | undefined) =>
  day &&
  `${String(day.getFullYear()).padStart(4, '0')}-${twoDigits(day.getMonth() + 1)}-${twoDigits(day.getDate())}`;

/** The browser's date field. It lets users type days outside its limits: `onChange` gets null for these. */
export function DayInput({ value, minimum, maximum, onChange, label, fontFamily }: DayInputProps) {
  const [text, setText] = useState(() => textOf(value));
  // The field also takes years of two digits or of five, which nobody means.
  const [min, max] = [textOf(minimum) ?? '1900-01-01', textOf(maximum) ?? '9999-12-31'];
  return createElement('input', {
    type: 'date',
    'aria-label': label,
    value: text,
    min,
    max,
    onChange: ({ target }: { target: HTMLInputElement }) => {
      const typed = target.value;
      setText(typed);
      const isOffered = typed.length === max.length && typed >= min && typed <= max;
      onChange(isOffered ? new Date(`${typed}T00:00:00`) : null);
    },
    style: {
      boxSizing: 'border-box',
      width: '100%',
      height: 48,
      padding: '0 12px',
      border: '1px solid #c6d2d6',
      borderRadius: 8,
      fontFamily,
      fontSize: 16,
    },
  });
}

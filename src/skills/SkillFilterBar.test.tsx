import { act, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { SkillFilterBar } from './SkillFilterBar';

afterEach(() => vi.useRealTimers());

const options = [{ label: 'Crafts', value: 'Crafts', isSelected: true }];
const categories = [{ key: 'programName', fieldName: 'Program', options }];

it.each([
  ['stay open, so that others can be chosen', false],
  ['close where the list asks for it', true],
])('after a reset, the filters %s', (_, isClosedByReset) => {
  vi.useFakeTimers();
  const onChange = vi.fn();
  render(<SkillFilterBar {...{ categories, onChange, isClosedByReset }} filterCount={1} />);
  const press = (name: RegExp) => {
    fireEvent.click(screen.getByRole('button', { name }));
    act(() => vi.advanceTimersByTime(2000));
  };
  press(/^Filter/);
  press(/^Reset/);
  expect(onChange).toHaveBeenCalledWith([]);
  expect(screen.queryByText('Apply') === null).toBe(isClosedByReset);
});

import { act, fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { ModalBoxHandle } from '../dialogs/AppModalBox';
import { SortOptionsPopup, type SortOptionsPopupProps } from './SortOptionsPopup';

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => vi.useRealTimers());

const options: SortOptionsPopupProps['options'] = [
  { key: 'due', display: 'Due date', order: 'desc' },
  { key: 'enrolled', display: 'Enrollment date', order: 'asc' },
  { key: 'name', display: 'Name' },
];

it.each<[string, Partial<SortOptionsPopupProps>, unknown[] | undefined]>([
  ['Due date', { orderBy: 'asc' }, ['due', 'desc']],
  ['Due date', { orderBy: 'desc' }, ['due', 'asc']],
  ['Due date', {}, ['due', 'asc']],
  ['Due date', { orderBy: 'asc', renderArrowImage: false }, undefined],
  ['Enrollment date', { orderBy: 'desc' }, ['enrolled', 'desc']],
  ['Enrollment date', {}, ['enrolled', 'asc']],
  ['Name', { orderBy: 'desc' }, ['name', undefined]],
  ['Name', { sortBy: 'name' }, undefined],
])('pressing "%s" with %o reports %o', (label, props, reported) => {
  const popup = createRef<ModalBoxHandle>();
  const onSelect = vi.fn();
  render(<SortOptionsPopup ref={popup} options={options} sortBy="due" onSelect={onSelect} {...props} />);
  act(() => popup.current!.open());
  act(() => vi.advanceTimersByTime(1000));
  fireEvent.click(screen.getByText(label));
  expect(onSelect).not.toHaveBeenCalled();
  act(() => vi.advanceTimersByTime(2000));
  expect(onSelect.mock.lastCall).toEqual(reported);
  expect(screen.queryByText(label)).toBeNull();
});

import { act, fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type SearchInputHandle, SearchInputView } from './SearchInputView';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const wait = (milliseconds: number) => act(() => vi.advanceTimersByTime(milliseconds));
const type = (text: string, field = 'Search') =>
  fireEvent.change(screen.getByLabelText(field), { target: { value: text } });

test('submits each search once, when typing stops or at the Enter key', () => {
  const onSubmit = vi.fn();
  const onChangeText = vi.fn();
  render(<SearchInputView value="" onSubmit={onSubmit} onChangeText={onChangeText} />);
  type('a');
  wait(1900);
  type('ab');
  wait(1999);
  expect(onSubmit).not.toHaveBeenCalled();
  wait(1);
  expect(onSubmit.mock.calls).toEqual([['ab']]);

  type('abc');
  fireEvent.keyDown(screen.getByLabelText('Search'), { key: 'Enter' });
  wait(5000);
  expect(onSubmit.mock.calls).toEqual([['ab'], ['abc']]);
  expect(onChangeText.mock.calls).toEqual([['a'], ['ab'], ['abc']]);
});

test('finds a name that was copied with marks nobody sees, or has a blank after it', () => {
  const onSubmit = vi.fn();
  render(<SearchInputView value="" onSubmit={onSubmit} />);
  type('\u2068Aino \u2069');
  expect(screen.getByLabelText<HTMLInputElement>('Search').value).toBe('Aino ');
  wait(2000);
  fireEvent.keyDown(screen.getByLabelText('Search'), { key: 'Enter' });
  expect(onSubmit.mock.calls).toEqual([['Aino'], ['Aino']]);
});

test('clearing the field cancels the waiting search and hides its spinner', () => {
  const onSubmit = vi.fn();
  const onClear = vi.fn();
  render(<SearchInputView value="" showLoadingMask onSubmit={onSubmit} onClear={onClear} />);
  type('abc');
  expect(screen.getByRole('progressbar')).toBeTruthy();
  fireEvent.click(screen.getByRole('button', { name: 'Clear' }));
  expect(screen.queryByRole('progressbar')).toBeNull();
  wait(5000);
  expect(onClear.mock.calls).toEqual([['abc']]);
  expect(onSubmit).not.toHaveBeenCalled();
  expect(screen.getByLabelText<HTMLInputElement>('Search').value).toBe('');
});

test('two search fields do not disturb each other', () => {
  const first = vi.fn();
  const second = vi.fn();
  const field = createRef<SearchInputHandle>();
  render(
    <>
      <SearchInputView value="" placeholderText="One" onSubmit={first} />
      <SearchInputView ref={field} value="" placeholderText="Two" onSubmit={second} />
    </>,
  );
  type('a', 'One');
  type('b', 'Two');
  field.current?.clearSearchInputTimeout();
  wait(2000);
  expect(first.mock.calls).toEqual([['a']]);
  expect(second).not.toHaveBeenCalled();
});

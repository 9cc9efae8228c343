import { act, fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { speech } from '../platform/speech';
import { type SearchBarInputHandle, SearchBarInputView } from './SearchBarInputView';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const onSubmit = vi.fn();
const wait = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
const box = () => screen.getByLabelText<HTMLInputElement>('Search');
const type = (text: string) => fireEvent.change(box(), { target: { value: text } });
const compose = (word: string) => {
  fireEvent(box(), Object.assign(new Event('compositionupdate'), { data: word }));
  type(word);
};

function show(props: object = {}) {
  onSubmit.mockReset();
  const ref = createRef<SearchBarInputHandle>();
  render(<SearchBarInputView ref={ref} placeholderText="Search" onSubmit={onSubmit} {...props} />);
  return ref;
}

it('searches once the typing stops or the return key is pressed, but not twice', async () => {
  show();
  type('se');
  await wait(1900);
  type('sea ');
  await wait(1999);
  expect(onSubmit).not.toHaveBeenCalled();
  await wait(1);
  type('seal ');
  fireEvent.keyDown(box(), { key: 'Enter' });
  await wait(5000);
  expect(onSubmit.mock.calls).toEqual([['sea'], ['seal']]);
});

it.each<[string, (bar: ReturnType<typeof show>) => void, string]>([
  ['another text is shown', (bar) => bar.current!.updateSearchText('knots'), 'knots'],
  ['it is cleared', () => fireEvent.click(screen.getByRole('button', { name: 'Clear' })), ''],
  ['its screen is left', (bar) => bar.current!.clearSearchInputTimeout(), 'sea'],
])('cancels the delayed search once %s', async (_, change, expected) => {
  const bar = show();
  type('sea');
  act(() => change(bar));
  await wait(5000);
  expect(onSubmit).not.toHaveBeenCalled();
  expect(box().value).toBe(expected);
});

it.each([
  ['Japanese', true, 'にほ', 10_000],
  ['Chinese', true, 'nü', 10_000],
  ['Korean', true, '한', 2000],
  ['Vietnamese', true, 'Đặng', 2000],
  ['any language on a phone', false, 'sea', 2000],
])('leaves time for a word of %s that is being composed', async (_, isAtComputer, word, delay) => {
  vi.spyOn(window, 'matchMedia').mockReturnValue({ matches: isAtComputer } as MediaQueryList);
  show();
  compose(word);
  await wait(delay - 1);
  expect(onSubmit).not.toHaveBeenCalled();
  await wait(1);
  expect(onSubmit.mock.calls).toEqual([[word]]);
});

it('searches a moment after a composed word is accepted, unless the return key has done so', async () => {
  vi.spyOn(window, 'matchMedia').mockReturnValue({ matches: true } as MediaQueryList);
  show();
  for (const word of ['にほ', 'にほん']) {
    compose(word);
    await wait(3000);
    fireEvent.compositionEnd(box());
    await wait(1999);
    expect(onSubmit).not.toHaveBeenCalled();
  }
  fireEvent.keyDown(box(), { key: 'Enter' });
  fireEvent.compositionEnd(box());
  await wait(5000);
  expect(onSubmit.mock.calls).toEqual([['にほん']]);
});

it('waits for the return key if `isAutoTriggerSearch` is off', async () => {
  show({ isAutoTriggerSearch: false });
  type('sea');
  await wait(5000);
  expect(onSubmit).not.toHaveBeenCalled();
});

it.each([true, false])('offers to speak where somebody can listen: %s', async (canListen) => {
  vi.spyOn(speech, 'isAvailable').mockResolvedValue(canListen);
  show({ canEnableVoiceToText: true });
  await wait(0);
  expect(Boolean(screen.queryByTestId('search-microphone'))).toBe(canListen);
});

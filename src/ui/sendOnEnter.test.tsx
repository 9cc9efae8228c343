import { fireEvent, render, screen } from '@testing-library/react';
import { TextInput } from 'react-native';
import { expect, it, vi } from 'vitest';
import { sendOnEnter } from './sendOnEnter';

it.each([
  ['sends', true, {}, true],
  ['begins a line with Shift', true, { shiftKey: true }, false],
  ['accepts a word that is being composed', true, { isComposing: true }, false],
  ['accepts such a word in Safari', true, { keyCode: 229 }, false],
  ['begins a line on phones', false, {}, false],
])('Enter %s', (_, isAtDesk, how, isSent) => {
  vi.spyOn(window, 'matchMedia').mockReturnValue({ matches: isAtDesk } as MediaQueryList);
  const send = vi.fn();
  render(<TextInput multiline onKeyPress={sendOnEnter(send)} testID="field" />);
  const beginsLine = fireEvent.keyDown(screen.getByTestId('field'), { key: 'Enter', ...how });
  expect(send).toHaveBeenCalledTimes(Number(isSent));
  expect(beginsLine).toBe(!isSent);
});

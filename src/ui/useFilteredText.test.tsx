import { act, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { expect, it } from 'vitest';
import { onlyDigits } from '../core/lib/plainDigits';
import { AppTextInput } from './AppTextInput';

function Field() {
  const [code, setCode] = useState('');
  return <AppTextInput value={code} filter={onlyDigits} onChangeText={setCode} testID="code" />;
}

it('brings no deleted digit back if the browser tells of the deletion only after the composition has ended', async () => {
  render(<Field />);
  const field = screen.getByTestId<HTMLInputElement>('code');
  const write = (text: string) =>
    Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')?.set?.call(field, text);
  const tell = (isComposing: boolean) =>
    fireEvent(field, new InputEvent('input', { bubbles: true, isComposing }));
  write('２');
  tell(true);
  expect(field.value).toBe('２');
  write('');
  await act(async () => void field.dispatchEvent(new Event('compositionend', { bubbles: true })));
  tell(false);
  expect(field.value).toBe('');
});

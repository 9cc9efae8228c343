import { fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { expect, it, vi } from 'vitest';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { InputType } from './InputType';
import { MyProfileInput } from './MyProfileInput';

function Row({ text, type, editState = true }: { text: string; type?: InputType; editState?: boolean }) {
  const [value, setValue] = useState(text);
  return (
    <MyProfileInput
      editState={editState}
      config={{ id: 'row', label: 'Row', value, type }}
      onChangeText={(next) => setValue(String(next))}
      passwordChangeRef={{ current: null }}
    />
  );
}
const field = () => screen.getByTestId<HTMLInputElement>('profile-row');
const write = (value: string) => fireEvent.change(field(), { target: { value } });

it('has room for a text from the server that is longer than usual, also once a letter is deleted', () => {
  render(<Row text={'a'.repeat(130)} />);
  expect(field().maxLength).toBe(130);
  write('a'.repeat(129));
  expect(field().maxLength).toBe(130);
});

it('has no more room after a composed word, which browsers let go beyond the limit', () => {
  render(<Row text="" />);
  write('a'.repeat(103));
  expect(field().maxLength).toBe(100);
});

it('keeps the marks of a password as typed on iPhones, while it is shown', () => {
  vi.spyOn(PlatformHelper, 'isIosApp').mockReturnValue(true);
  render(<Row text="" type={InputType.PASSWORD} />);
  write('a’');
  expect(field().value).toBe('a’');
  fireEvent.click(screen.getByTestId('profile-show-password'));
  write('it’s—so');
  expect(field().value).toBe("it's--so");
});

it('hides a new password again once it is saved', () => {
  const { rerender } = render(<Row text="" type={InputType.PASSWORD} />);
  write('secret');
  fireEvent.click(screen.getByTestId('profile-show-password'));
  expect(field().type).toBe('text');
  for (const editState of [false, true]) {
    rerender(<Row text="" type={InputType.PASSWORD} editState={editState} />);
    expect(field().type).toBe('password');
  }
});

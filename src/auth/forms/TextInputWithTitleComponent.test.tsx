import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { TextInputWithTitleComponent } from './TextInputWithTitleComponent';

it.each([
  ['o’brien', true, false, "o'brien"],
  ['„a“ «b» ‘c’ — –', true, false, `"a" "b" 'c' -- --`],
  ['saved: a’b', true, true, 'saved: a’b'],
  ['o’brien', false, false, 'o’brien'],
])('takes %j, on an iPhone %s, hidden %s, as %j', (typed, isIosApp, isPassword, taken) => {
  vi.spyOn(PlatformHelper, 'isIosApp').mockReturnValue(isIosApp);
  const take = vi.fn();
  render(
    <TextInputWithTitleComponent
      title="Name"
      inputValue=""
      onChangeInputText={take}
      isPassword={isPassword}
    />,
  );
  fireEvent.change(screen.getByLabelText('Name'), { target: { value: typed } });
  expect(take).toHaveBeenCalledWith(taken);
});

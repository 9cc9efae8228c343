import { act, fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { expect, test, vi } from 'vitest';
import { changeCurrentLanguage } from '../core/languages/languageFiles';
import type { ModalBoxHandle } from '../ui/dialogs/AppModalBox';
import { LanguageSwitcherView } from './LanguageSwitcherView';

vi.mock('../core/languages/languageFiles', () => ({ changeCurrentLanguage: vi.fn() }));

test('a language is reported once the app has switched to it; after a failure the list shows again', async () => {
  const list = createRef<ModalBoxHandle>();
  const onChangeLanguage = vi.fn();
  const change = vi.mocked(changeCurrentLanguage);
  render(
    <LanguageSwitcherView
      isOrganizationLogin
      currentLanguage="en"
      forwardedRef={list}
      onChangeLanguage={onChangeLanguage}
    />,
  );
  const choose = async (name: string) => {
    act(() => list.current?.open());
    await act(async () => void fireEvent.click(screen.getByRole('radio', { name })));
  };
  await choose('English (UK)');
  expect(change).not.toHaveBeenCalled();

  change.mockRejectedValueOnce(new Error('Storage is full'));
  await choose('Français');
  expect(onChangeLanguage).not.toHaveBeenCalled();

  await choose('Français');
  expect(change).toHaveBeenLastCalledWith('fr', true);
  expect(onChangeLanguage.mock.calls).toEqual([['fr']]);
});

import { act, fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { expect, it, vi } from 'vitest';
import { ActivityLanguageChangeModal } from './ActivityLanguageChangeModal';
import type { ModalBoxHandle } from './AppModalBox';

it('waits for a choice if the activity’s own language is not offered', () => {
  const box = createRef<ModalBoxHandle>();
  const onChangeLanguage = vi.fn();
  const [french, arabic] = [
    { id: 'fr', label: 'Français' },
    { id: 'ar', label: 'العربية' },
  ];
  render(
    <ActivityLanguageChangeModal
      forwardedRef={box}
      languages={[french, arabic]}
      selectedLanguageId="de"
      onChangeLanguage={onChangeLanguage}
      canShowCancel={false}
    />,
  );
  act(() => box.current!.open());
  const apply = screen.getByTestId('activity-language-apply');
  expect(apply.getAttribute('aria-disabled')).toBe('true');
  fireEvent.click(screen.getByText(french.label));
  fireEvent.click(apply);
  expect(onChangeLanguage.mock.calls).toEqual([[expect.objectContaining(french)]]);
});

import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { textToBase64 } from '../../core/lib/base64';
import { CorpUser } from '../../models/user/CorpUser';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { PasswordChangeView } from './PasswordChangeView';

const server = fakeServer();

const type = (id: string, value: string) => fireEvent.change(screen.getByTestId(id), { target: { value } });
const canSave = () => screen.getByTestId('save-password').getAttribute('aria-disabled') !== 'true';

it('checks the new password, and lets the learner correct a wrong current one', async () => {
  signInWith({}, { userId: 5, getPasswordComplexityRegex: () => '\\d' });
  const sheet: { current: ModalBoxHandle | null } = { current: null };
  const onPasswordChange = vi.fn();
  const profileData = new CorpUser({ password: textToBase64('old-1') });
  render(
    <PasswordChangeView forwardRef={sheet} profileData={profileData} onPasswordChange={onPasswordChange} />,
  );
  act(() => sheet.current!.open());
  type('old-password', 'typo');
  for (const [first, second, isGood] of [
    ['new-2', 'new-3', false],
    ['weak', 'weak', false],
    ['old-1', 'old-1', false],
    ['new-2', 'new-2', true],
  ] as const) {
    type('new-password', first);
    type('confirm-password', second);
    expect(canSave(), `${first}/${second}`).toBe(isGood);
  }

  server.answer('updatePassword', false);
  fireEvent.click(screen.getByTestId('save-password'));
  await screen.findByRole('alert');
  expect(canSave()).toBe(false);
  expect(onPasswordChange).not.toHaveBeenCalled();

  type('old-password', 'old-1');
  server.isOffline = true;
  fireEvent.click(screen.getByTestId('save-password'));
  // The password may have been saved anyway, and the old one may no longer work.
  await screen.findByText(/try your new password/);
  server.isOffline = false;
  expect(canSave()).toBe(true);
  server.answer('updatePassword', true);
  fireEvent.click(screen.getByTestId('save-password'));
  await waitFor(() => expect(onPasswordChange).toHaveBeenCalledTimes(1));
  expect(server.bodyOf('updatePassword')).toMatchObject({ UserId: 5 });
});

import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, it, onTestFinished, vi } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { signInWith } from '../../test/signInWith';
import { AppEvents } from '../core/events/AppEvents';
import type { ModalBoxHandle } from '../ui/dialogs/AppModalBox';
import { EsignatureModal } from './EsignatureModal';

const server = fakeServer({ selfpacedModuleApiUrl: 'https://modules.test/' });

it('counts as signed only once the server has the signature', async () => {
  signInWith({}, { userId: 5 });
  const sheet: { current: ModalBoxHandle | null } = { current: null };
  const onSave = vi.fn();
  const cancelOnPress = vi.fn();
  const reloadTodo = vi.fn();
  AppEvents.bind('refreshTodo', reloadTodo);
  onTestFinished(() => AppEvents.unbind('refreshTodo', reloadTodo));
  render(
    <EsignatureModal
      forwardedRef={sheet}
      eSignDetails={{ message: 'I was there', userFullName: 'Ann Li' }}
      moduleType="SelfPacedModule"
      moduleId={9}
      cancelOnPress={cancelOnPress}
      onSave={onSave}
    />,
  );
  act(() => sheet.current!.open());
  const save = () => fireEvent.click(screen.getByTestId('esign-save'));
  save();
  expect(server.sent).toEqual([]);

  fireEvent.click(screen.getByTestId('esign-agree'));
  server.refuse('signatures');
  save();
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));
  expect(onSave).not.toHaveBeenCalled();
  expect(reloadTodo).not.toHaveBeenCalled();
  expect((await screen.findByTestId('esign-agree')).getAttribute('aria-checked')).toBe('true');

  server.answer('signatures', { status: true });
  save();
  await waitFor(() => expect(cancelOnPress).toHaveBeenCalledTimes(1));
  expect(onSave).toHaveBeenCalledTimes(1);
  expect(reloadTodo).toHaveBeenCalledTimes(1);
  expect(server.bodyOf('signatures')).toEqual({
    entityId: 9,
    entityType: 'SelfPacedModule',
    signedOnUTC: expect.stringMatching(/^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d\.\d{3}Z$/),
  });
});

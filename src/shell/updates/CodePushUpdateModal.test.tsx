import { act, fireEvent, render, renderHook, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { AppHelper } from '../../core/AppHelper';
import { provideNotices, type SnackbarNotice } from '../../core/notices';
import { updates } from '../../platform/updates';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { useRestartConfirmation } from '../../ui/useLeaveConfirmation';
import { CodePushUpdateModal, downloadedShare } from './CodePushUpdateModal';

const press = (name: string) => act(async () => fireEvent.click(screen.getByRole('button', { name })));

test('the progress moves in steps of ten per cent', () => {
  expect([0, 44, 45, 94, 95].map((received) => downloadedShare(received, 100))).toEqual([
    0, 0.4, 0.5, 0.9, 1,
  ]);
});

test('a mandatory release cannot be put off; after an optional one, the home’s pop-ups go on', async () => {
  const { rerender } = render(<CodePushUpdateModal showUpdateModal isMandatory enableHomeViewModals />);
  expect(screen.queryByRole('button', { name: 'Later' })).toBeNull();
  AppHelper.setCodePushAvailability(true);
  rerender(<CodePushUpdateModal showUpdateModal enableHomeViewModals />);
  await press('Later');
  expect(AppHelper.getCodePushAvailability()).toBe(false);
});

test('a release that did not arrive completely is not installed, and can be downloaded again', async () => {
  const notices: SnackbarNotice[] = [];
  provideNotices({ showAlert: vi.fn(), showSnackbar: (notice) => notices.push(notice) });
  const download = vi.spyOn(updates, 'download').mockRejectedValueOnce(new Error('broken'));
  const apply = vi.spyOn(updates, 'apply').mockResolvedValue();
  const onCloseModal = vi.fn();
  render(<CodePushUpdateModal showUpdateModal onCloseModal={onCloseModal} />);
  await press('Update now');
  expect([apply.mock.calls.length, onCloseModal.mock.calls.length]).toEqual([0, 0]);

  download.mockImplementation(async (onProgress) => onProgress?.(100, 100));
  await act(async () => notices[0].action?.onPress?.());
  expect([apply.mock.calls.length, onCloseModal.mock.calls.length]).toEqual([1, 1]);
});

test('a release is not installed before the user agrees to lose half-written texts', async () => {
  vi.spyOn(updates, 'download').mockResolvedValue();
  const apply = vi.spyOn(updates, 'apply').mockResolvedValue();
  apply.mockClear();
  const ask = vi.spyOn(AppAlert, 'show').mockReturnValue(undefined);
  renderHook(() => useRestartConfirmation(true));
  render(<CodePushUpdateModal showUpdateModal />);
  await press('Update now');
  expect(apply).not.toHaveBeenCalled();
  await act(async () => ask.mock.calls[0][0].onNegative?.());
  expect(apply).toHaveBeenCalledOnce();
});

test('a release does not restart the app once a link has replaced the page with its box', async () => {
  let finish = () => {};
  vi.spyOn(updates, 'download').mockReturnValue(
    new Promise((resolve) => {
      finish = resolve;
    }),
  );
  const apply = vi.spyOn(updates, 'apply').mockResolvedValue();
  apply.mockClear();
  const { unmount } = render(<CodePushUpdateModal showUpdateModal />);
  await press('Update now');
  unmount();
  await act(async () => finish());
  expect(apply).not.toHaveBeenCalled();
});

import { NavigationContext } from '@react-navigation/native';
import { act, render, renderHook, screen } from '@testing-library/react';
import { TextInput } from 'react-native';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { fakeStack } from '../../../../test/fakeStack';
import { signInWith } from '../../../../test/signInWith';
import type { AttachmentModal } from '../../../media/pickers/AttachmentModal';
import { BuzzPostItem } from '../../../models/buzz/BuzzPostItem';
import { BuzzPostItemAttachment } from '../../../models/buzz/BuzzPostItemAttachment';
import { AppAlert } from '../../../ui/dialogs/AppAlert';
import { usePostAttachments } from './usePostAttachments';

let finishUpload: Parameters<typeof AttachmentModal>[0]['onProcessComplete'];
vi.mock('../../../media/pickers/AttachmentModal', () => ({
  AttachmentModal: ({ onProcessComplete }: Parameters<typeof AttachmentModal>[0]) => {
    finishUpload = onProcessComplete;
    return null;
  },
}));

const server = fakeServer();
const Attachments = () => usePostAttachments(new BuzzPostItem({})).view;

it('removes a file that the server has deleted although its reply was lost, even in a reopened editor', async () => {
  signInWith({}, {});
  const alert = vi.spyOn(AppAlert, 'show').mockImplementation(({ onNegative }) => onNegative?.());
  const post = new BuzzPostItem({ attachments: [{ attachmentId: 5 }, { attachmentId: 6 }] });
  const remove = async (attachmentId: number) => {
    const { result, unmount } = renderHook(() => usePostAttachments(post));
    await act(async () =>
      result.current.showDeleteAttachmentPopup(new BuzzPostItemAttachment({ attachmentId })),
    );
    const left = result.current.postAttachments.map((one) => one.attachmentId);
    unmount();
    return left;
  };
  server.refuse('deleteBuzzPostAttachment/5', 504);
  expect(await remove(5)).toEqual([5, 6]);
  server.answer('deleteBuzzPostAttachment', false);
  expect(await remove(5)).toEqual([6]);
  for (let tries = 0; tries < 2; tries += 1) expect(await remove(6)).toEqual([5, 6]);
  expect(server.showSnackbar).toHaveBeenCalledTimes(3);
  alert.mockRestore();
});

it('leaves the keyboard to somebody who writes on another screen when the upload ends', async () => {
  server.answer('updateAttachmentState', 'true');
  const { navigation } = fakeStack('CreateBuzzView');
  render(
    <>
      <NavigationContext value={navigation}>
        <Attachments />
      </NavigationContext>
      <TextInput testID="field" />
    </>,
  );
  act(() => navigation.push('CreateBuzzView'));
  const field = screen.getByTestId('field');
  act(() => field.focus());
  await act(async () => finishUpload({ attachmentId: 5 }));
  expect(document.activeElement).toBe(field);
});

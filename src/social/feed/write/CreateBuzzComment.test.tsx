import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { PlatformHelper } from '../../../core/device/PlatformHelper';
import type { FilePickerViewProps } from '../../../media/pickers/FilePickerView';
import { uploadForm } from '../../../platform/uploads';
import { AppAlert } from '../../../ui/dialogs/AppAlert';
import { Snackbar } from '../../../ui/dialogs/Snackbar';
import type { AudioRecordViewProps } from '../../AudioRecordView';
import { CreateBuzzComment, type CreateBuzzCommentProps } from './CreateBuzzComment';

const parts = vi.hoisted(() => ({}) as { picker: FilePickerViewProps; recorder: AudioRecordViewProps });
vi.mock('../../../platform/uploads', () => ({ uploadForm: vi.fn() }));
vi.mock('../../../media/pickers/FilePickerView', () => ({
  FilePickerView: (props: FilePickerViewProps) => {
    parts.picker = props;
    return null;
  },
}));
vi.mock('../../AudioRecordView', () => ({
  AudioRecordView: (props: AudioRecordViewProps) => {
    parts.recorder = props;
    return null;
  },
}));
const { useLeaveConfirmation } = vi.hoisted(() => ({ useLeaveConfirmation: vi.fn() }));
vi.mock('../../../ui/useLeaveConfirmation', () => ({
  useLeaveConfirmation,
  useRestartConfirmation: () => undefined,
  startRestartConfirmation: () => () => undefined,
}));

const server = fakeServer();
const host = { cancelReply: vi.fn(), onBuzzCreated: vi.fn(), onUpdate: vi.fn(), onCancel: vi.fn() };
const draw = (props: Partial<CreateBuzzCommentProps> = {}) => (
  <CreateBuzzComment isEditMode={false} buzzId={5} buzzPostViewId={3} {...host} {...props} />
);
const press = (name: string) => fireEvent.click(screen.getByTestId(name));
/** Waits until the button is enabled again, after the last try. */
const pressAgain = async (name: string) => {
  await waitFor(() => expect(screen.getByTestId(name).getAttribute('aria-disabled')).not.toBe('true'));
  press(name);
};
const write = (value: string) => fireEvent.change(screen.getByTestId('comment-text'), { target: { value } });
const written = () => screen.getByTestId<HTMLTextAreaElement>('comment-text').value;
const attach = (fileName: string) =>
  act(() => parts.picker.onFileStatusChange({ id: 'files', response: { uri: `/${fileName}`, fileName } }));
const uploads = () => vi.mocked(uploadForm).mock.calls.map(([{ files }]) => files.map(({ path }) => path));
const accept = () =>
  vi.mocked(uploadForm).mockResolvedValue({ status: 200, body: '{"message":"{\\"commentId\\":12}"}' });

beforeEach(() => {
  signInWith({}, { userId: 7, getFullName: () => 'Mila', getThumbnailUrl: () => '' });
  for (const callback of Object.values(host)) callback.mockReset();
  vi.mocked(uploadForm).mockReset().mockRejectedValue(new Error('offline'));
});

it('keeps a reply until the server has it, even when its screen is closed and opened again', async () => {
  const reply = draw({ replyToCommentId: 9, commentedUserName: 'kofi' });
  server.refuse('saveBuzzPostComment', 500);
  const { unmount } = render(reply);
  write('  ');
  press('comment-send');
  write('Well done');
  press('comment-send');
  unmount();
  render(reply);
  expect(written()).toBe('');
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));
  expect(written()).toBe('Well done');
  expect(host.cancelReply).not.toHaveBeenCalled();

  // The comment answered may be gone: its screen has to show what is left.
  server.answer('saveBuzzPostComment', { status: false });
  await pressAgain('comment-send');
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(2));
  expect(written()).toBe('Well done');
  expect(host.cancelReply).toHaveBeenCalledTimes(1);
  expect(host.onBuzzCreated).toHaveBeenCalledWith(false);
  host.onBuzzCreated.mockClear();

  server.answer('saveBuzzPostComment', { commentId: 12 });
  await pressAgain('comment-send');
  await waitFor(() => expect(host.onBuzzCreated).toHaveBeenCalledWith(false));
  expect(host.cancelReply).toHaveBeenCalledTimes(2);
  expect(written()).toBe('');
  expect(server.sent).toHaveLength(3);
  expect(server.bodyOf('saveBuzzPostComment')).toMatchObject({
    textComment: 'Well done',
    replyToCommentId: 9,
  });
});

it('keeps files and a recording that could not be uploaded, and sends them again', async () => {
  render(draw());
  attach('a.pdf');
  press('comment-record');
  act(() => parts.recorder.stopRecording('/note.aac', true));
  await screen.findByTestId('comment-clip');
  expect(useLeaveConfirmation).toHaveBeenLastCalledWith(true);
  server.answer('getBuzzPostComments', {});
  accept();
  const withdraw = vi.spyOn(Snackbar, 'withdraw');
  await pressAgain('comment-send');
  await waitFor(() => expect(host.onBuzzCreated).toHaveBeenCalledWith(true));
  await waitFor(() => expect(withdraw).toHaveBeenCalledWith(server.showSnackbar.mock.calls[0][0].text));
  expect(uploads()).toEqual([
    ['/a.pdf', '/note.aac'],
    ['/a.pdf', '/note.aac'],
  ]);
  expect(screen.queryByTestId('comment-clip')).toBeNull();
  expect(useLeaveConfirmation).toHaveBeenLastCalledWith(false);
});

it('asks first when files turn a reply into a comment', async () => {
  accept();
  const { rerender } = render(draw());
  attach('a.pdf');
  write('Look');
  rerender(draw({ replyToCommentId: 9, commentedUserName: 'Kofi' }));
  press('comment-send');
  const { buttons } = server.showAlert.mock.calls[0][0];
  expect(server.sent).toHaveLength(0);
  await act(async () => buttons[1].onPress());
  await waitFor(() => expect(host.onBuzzCreated).toHaveBeenCalledWith(true));
  expect(host.cancelReply).toHaveBeenCalled();
});

it('removes files from an edited comment before it adds new ones', async () => {
  accept();
  server.answer('updateBuzzComment', { commentId: 9 });
  const commentAttachments = [{ attachmentId: 31, fileUrl: 'https://files.test/old.pdf' }];
  const commentToEdit = { commentId: 9, authorId: 7, textComment: 'Look', commentAttachments };
  render(draw({ isEditMode: true, replyToCommentId: 9, commentToEdit }));
  expect(useLeaveConfirmation).toHaveBeenLastCalledWith(false);
  press('comment-attach');
  fireEvent.click(await screen.findByText('Files (1)'));
  const alert = vi.spyOn(AppAlert, 'show').mockImplementation(({ onNegative }) => onNegative?.());
  fireEvent.click(await screen.findByTestId('comment-file-remove-0'));
  alert.mockRestore();
  attach('new.pdf');
  press('comment-update');
  await waitFor(() => expect(host.onUpdate).toHaveBeenCalledTimes(1));
  expect(server.bodyOf('updateBuzzComment')).toMatchObject({ commentId: 9, deletedAttachmentIds: [31] });
  expect(uploads()).toEqual([['/new.pdf']]);
  expect(vi.mocked(uploadForm).mock.calls[0][0].url).toContain('commentId=9');
});

it('keeps the changed text of a comment when the screen closes, until it is saved or cancelled', async () => {
  const commentToEdit = { commentId: 9, authorId: 7, textComment: 'Look', commentAttachments: [] };
  const edit = () => render(draw({ isEditMode: true, replyToCommentId: 9, commentToEdit }));
  const first = edit();
  write('Look here');
  first.unmount();
  const second = edit();
  expect(written()).toBe('Look here');
  press('comment-cancel');
  second.unmount();
  const third = edit();
  expect(written()).toBe('Look');

  write('Look there');
  server.answer('updateBuzzComment', { commentId: 9 });
  press('comment-update');
  await waitFor(() => expect(host.onUpdate).toHaveBeenCalled());
  third.unmount();
  const fourth = edit();
  expect(written()).toBe('Look');

  write('Look here');
  fourth.unmount();
  const savedSince = { ...commentToEdit, textComment: 'From another device' };
  const editNewest = (props: object) =>
    render(draw({ isEditMode: true, replyToCommentId: 9, newestText: savedSince.textComment, ...props }));
  // The list may get the newer text only while the comment is already being edited.
  const fifth = editNewest({ commentToEdit });
  expect(written()).toBe('From another device');
  write('From here');
  fifth.unmount();
  for (const props of [{ commentToEdit, newestText: 'Look' }, { commentToEdit: savedSince }]) {
    const again = editNewest(props);
    expect(written()).toBe('From here');
    again.unmount();
  }
});

it('puts the focus back into the field after the send button was pressed', () => {
  vi.spyOn(window, 'matchMedia').mockReturnValue({ matches: true } as MediaQueryList);
  render(draw());
  write('Well done');
  screen.getByTestId('comment-send').focus();
  press('comment-send');
  expect(document.activeElement).toBe(screen.getByTestId('comment-text'));
});

it('sends the last word as iPhones correct it when the field loses the focus, and leaves the field empty', async () => {
  vi.spyOn(PlatformHelper, 'isIosApp').mockReturnValue(true);
  server.answer('saveBuzzPostComment', { commentId: 12 });
  render(draw());
  const field = screen.getByTestId('comment-text');
  field.addEventListener('blur', () => write('Well done'), { once: true });
  field.focus();
  write('Well dome');
  press('comment-send');
  await waitFor(() => expect(host.onBuzzCreated).toHaveBeenCalled());
  expect(server.bodyOf('saveBuzzPostComment')).toMatchObject({ textComment: 'Well done' });
  expect(written()).toBe('');
});

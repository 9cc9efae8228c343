import { act, fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { FileProcessing } from '../../core/files/FileProcessing';
import { deviceInfo } from '../../platform/device';
import { permissions } from '../../platform/permissions';
import { AttachmentPickerSheet, type AttachmentPickerSheetHandle } from './AttachmentPickerSheet';

const camera = vi.hoisted(() => vi.fn());
vi.mock('../camera/useSystemCamera', () => ({ useSystemCamera: () => ({ open: camera, view: null }) }));

const server = fakeServer();
beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(permissions, 'requestMultiple').mockResolvedValue({});
});
afterEach(() => void vi.useRealTimers());

const { PROFILE_PICTURE, OJT_PROOF } = FileProcessing.FileContextTypes;

it.each<[string, number, boolean, number, { asks: boolean; complains: boolean }]>([
  ['a file of 10 MB', 10_485_760, false, OJT_PROOF, { asks: true, complains: false }],
  ['a larger file', 10_500_000, false, OJT_PROOF, { asks: false, complains: true }],
  ['a profile picture', 9, true, PROFILE_PICTURE, { asks: false, complains: false }],
])('uploads, refuses or hands over %s', async (_, fileSize, isPicture, context, { asks, complains }) => {
  const photo = { uri: '/a.jpg', fileName: 'a.jpg', type: 'image/jpeg', fileSize };
  camera.mockResolvedValue([photo]);
  const onImagePick = vi.fn();
  const sheet = createRef<AttachmentPickerSheetHandle>();
  const pass = () => act(() => vi.advanceTimersByTimeAsync(1000));
  render(
    <AttachmentPickerSheet
      ref={sheet}
      onUploadComplete={vi.fn()}
      onImagePick={isPicture ? onImagePick : undefined}
    />,
  );
  act(() => sheet.current?.openAttachmentOptions(context));
  await pass();
  fireEvent.click(screen.getByText('Camera'));
  await pass();
  await pass();
  expect(screen.queryByText('Upload file') !== null).toBe(asks);
  expect(server.showSnackbar).toHaveBeenCalledTimes(complains ? 1 : 0);
  expect(onImagePick.mock.calls).toEqual(isPicture ? [[{ response: photo }]] : []);
});

it('shows on Android how short a video has to be, before it is taken', async () => {
  vi.spyOn(deviceInfo, 'isBrowser', 'get').mockReturnValue(false);
  camera.mockReset().mockResolvedValue(null);
  const sheet = createRef<AttachmentPickerSheetHandle>();
  const pass = () => act(() => vi.advanceTimersByTimeAsync(1000));
  render(<AttachmentPickerSheet ref={sheet} onUploadComplete={vi.fn()} />);
  act(() => sheet.current?.openAttachmentOptions(OJT_PROOF));
  await pass();
  fireEvent.click(screen.getByText('Video'));
  await pass();
  expect(camera).not.toHaveBeenCalled();
  const [{ message, buttons }] = server.showAlert.mock.lastCall ?? [];
  expect(message).toContain('10 MB');
  buttons.at(-1).onPress();
  await pass();
  expect(camera).toHaveBeenCalledTimes(1);
});

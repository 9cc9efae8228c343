import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { ResumableFileUploadedView } from './ResumableFileUploadedView';
import { completeUpload } from './requests';
import { uploadInChunks } from './uploadInChunks';
import type { UploadProps } from './useUpload';

vi.mock('./uploadInChunks', () => ({ uploadInChunks: vi.fn() }));
vi.mock('./requests', () => ({ completeUpload: vi.fn() }));

const server = fakeServer();
beforeEach(() => {
  vi.useFakeTimers();
  vi.mocked(uploadInChunks)
    .mockReset()
    .mockResolvedValue({ record: { id: 1 }, uploadToken: '' });
  vi.mocked(completeUpload).mockReset().mockResolvedValue({ attachmentId: 5 });
});
afterEach(() => void vi.useRealTimers());

const pass = (milliseconds = 0) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
const press = async (title: string) => {
  fireEvent.click(screen.getByLabelText(title));
  await pass();
};
const notices = () => server.showSnackbar.mock.calls.map(([{ text }]) => text);

function draw(props: UploadProps = {}) {
  const heard = { onUploadComplete: vi.fn(), onUploadCancel: vi.fn() };
  const fileResponse = { uri: 'blob:x', fileName: 'My plan.v2.pdf' };
  render(<ResumableFileUploadedView fileResponse={fileResponse} {...heard} {...props} />);
  return { ...heard, fileResponse };
}

it('passes the server’s answer on, and adds the final name and type to the picked file', async () => {
  const { onUploadComplete, fileResponse } = draw({ contextId: 7, contextType: 2 });
  await press('Upload');
  expect(onUploadComplete).toHaveBeenCalledExactlyOnceWith({ attachmentId: 5 });
  expect(fileResponse).toMatchObject({ fileName: 'My_plan_v2.pdf', type: 'application/pdf' });
  expect(completeUpload).toHaveBeenCalledWith(expect.objectContaining({ contextId: 7, contextType: 2 }));
  await pass(800);
  expect(notices()).toEqual(['File uploaded']);
});

it.each([
  ['the server refuses it', 2],
  ['what it belongs to does not get it', 1],
])('keeps the file for another try when %s: sent %i times', async (_, times) => {
  const { onUploadComplete, onUploadCancel } = draw();
  const step = times === 2 ? vi.mocked(completeUpload) : onUploadComplete;
  step.mockRejectedValueOnce(new Error('refused'));
  await press('Upload');
  await pass(500);
  expect(notices()).toEqual([expect.stringContaining('couldn’t be uploaded')]);
  onUploadComplete.mockClear();
  await press('Upload');
  expect([onUploadComplete, onUploadCancel].map((one) => one.mock.calls.length)).toEqual([1, 0]);
  expect(uploadInChunks).toHaveBeenCalledTimes(times);
});

it('reports a failure even if the panel was closed after the upload', async () => {
  let refuse = (_: Error) => {};
  draw({ onUploadComplete: () => new Promise((_, reject) => (refuse = reject)) });
  await press('Upload');
  cleanup();
  refuse(new Error('refused'));
  await pass(500);
  expect(notices()).toEqual([expect.stringContaining('couldn’t be uploaded')]);
});

it('ignores a second press during the upload, and drops the result of a cancelled one', async () => {
  let finish = (_: { record: object; uploadToken: string }) => {};
  vi.mocked(uploadInChunks).mockImplementation(({ onProgress }) => {
    onProgress?.(1_572_864, 10_485_760);
    return new Promise((resolve) => {
      finish = resolve;
    });
  });
  const { onUploadComplete, onUploadCancel } = draw();
  await press('Upload');
  expect(screen.getByText('1.5 MB / 10 MB')).toBeTruthy();
  await press('Upload');
  expect([uploadInChunks, onUploadCancel].map((one) => vi.mocked(one).mock.calls.length)).toEqual([1, 0]);
  await press('Cancel');
  expect(vi.mocked(uploadInChunks).mock.lastCall?.[0].signal.aborted).toBe(true);
  finish({ record: {}, uploadToken: '' });
  await pass(1000);
  expect(onUploadCancel).toHaveBeenCalledTimes(1);
  expect(onUploadComplete).not.toHaveBeenCalled();
  expect(completeUpload).not.toHaveBeenCalled();
  expect(notices()).toEqual([]);
});

it('hands over a file that the server has taken after “Cancel”, even if that was pressed twice', async () => {
  const answer = Promise.withResolvers<{ attachmentId: number }>();
  vi.mocked(completeUpload).mockReturnValue(answer.promise);
  const onLateUpload = vi.fn();
  const { onUploadComplete } = draw({ onLateUpload });
  await press('Upload');
  await press('Cancel');
  await press('Cancel');
  cleanup();
  answer.resolve({ attachmentId: 5 });
  await pass(1000);
  expect(onLateUpload).toHaveBeenCalledExactlyOnceWith({ attachmentId: 5 });
  expect(onUploadComplete).not.toHaveBeenCalled();
  expect(notices()).toEqual([]);
});

it('uploads a profile picture without a press and without a notice, under its name without extension', async () => {
  const fileResponse = { uri: '/photo.jpg', fileName: 'photo.jpg', type: 'image/jpeg' };
  const { onUploadComplete } = draw({ onImagePick: vi.fn(), fileResponse });
  await pass(1000);
  expect(onUploadComplete).toHaveBeenCalled();
  expect(vi.mocked(uploadInChunks).mock.lastCall?.[0]).toMatchObject({
    fileName: 'photo.jpg',
    formName: 'photo',
  });
  expect(notices()).toEqual([]);
});

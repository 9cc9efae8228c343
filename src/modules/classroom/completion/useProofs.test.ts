import { act, renderHook, waitFor } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { upload } from '../../../platform/uploads';
import { queryClient } from '../../../ui/lists/queryClient';
import { useProofs } from './useProofs';

vi.mock('../../../platform/uploads', () => ({ upload: vi.fn() }));

const LIST = 'api/module/5/module-batch/1/completion-proof-attachments';
const stored = [{ attachmentId: 1, fileUrl: 'https://x.test/1.jpg' }];

const server = fakeServer();
const showLoader = vi.fn();
beforeEach(() => {
  queryClient.clear();
  vi.mocked(upload).mockReset();
  signInWith({}, { userId: 7 });
  server.answer(LIST, stored);
});

async function start() {
  const { result } = renderHook(() => useProofs({ moduleId: 5, batchId: 1 } as any, showLoader));
  await waitFor(() => expect(result.current.proofs).toEqual(stored));
  return result;
}

const photo = { uri: 'file:///a.jpg', type: 'image/JPEG', fileName: 'a.jpg' };
const answer = (attachments?: object[]) => ({
  status: 200,
  body: JSON.stringify(JSON.stringify({ attachments })),
});

it.each([
  ['breaks off', () => vi.mocked(upload).mockRejectedValueOnce(new Error('offline'))],
  ['is not stored', () => vi.mocked(upload).mockResolvedValueOnce(answer())],
])('keeps a photo whose upload %s, to be sent again', async (_, prepare) => {
  prepare();
  const result = await start();
  await act(async () => result.current.takePhoto({ id: 'gallery', response: photo }));
  expect(result.current).toMatchObject({ proofs: stored, unsent: [photo] });
  expect(server.showSnackbar.mock.calls[0][0].text).toContain('couldn’t be uploaded');

  const added = { attachmentId: 2, fileUrl: 'https://x.test/2.jpg' };
  vi.mocked(upload).mockResolvedValueOnce(answer([added]));
  const next = { ...photo, uri: 'file:///b.jpg' };
  await act(async () => result.current.takePhoto({ id: 'camera', response: next }));
  expect(result.current).toMatchObject({ proofs: [...stored, added], unsent: [photo] });
  vi.mocked(upload).mockResolvedValueOnce(answer([added]));
  await act(async () => result.current.sendAgain(photo));
  expect(result.current.unsent).toEqual([]);
  expect(showLoader).toHaveBeenLastCalledWith(null);
});

it('accepts only known image formats from the library, but any from the camera', async () => {
  vi.mocked(upload).mockResolvedValue(answer([]));
  const result = await start();
  const response = { ...photo, type: 'image/webp' };
  await act(async () => result.current.takePhoto({ id: 'gallery', response }));
  expect(server.showSnackbar.mock.calls[0][0].text).toContain('png,jpg,gif,jpeg,heic');
  expect(upload).not.toHaveBeenCalled();
  await act(async () => result.current.takePhoto({ id: 'camera', response }));
  expect(upload).toHaveBeenCalledTimes(1);
});

it('removes a photo only after the server has deleted it', async () => {
  const recover = server.refuse('deleteBatchAttachment/1');
  const result = await start();
  await act(async () => result.current.remove(1));
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));
  expect(result.current.proofs).toEqual(stored);
  recover();
  server.answer('deleteBatchAttachment/1', true);
  await act(async () => result.current.remove(1));
  await waitFor(() => expect(result.current.proofs).toEqual([]));
  expect(server.lines().at(-1)).toBe('GET api/module/deleteBatchAttachment/1');
});

it('drops a photo that the server has deleted, though its answer was lost', async () => {
  const result = await start();
  server.answer('deleteBatchAttachment/1', () => {
    server.answer(LIST, []);
    throw new TypeError('Failed to fetch');
  });
  await act(async () => result.current.remove(1));
  await waitFor(() => expect(result.current.proofs).toEqual([]));
});

it('lets people go on while the list reloads after a failure, and keeps what they add meanwhile', async () => {
  const result = await start();
  server.refuse('deleteBatchAttachment/1');
  const answerLate = server.hold(LIST);
  await act(async () => result.current.remove(1));
  await waitFor(() => expect(showLoader).toHaveBeenLastCalledWith(null));

  const added = { attachmentId: 2, fileUrl: 'https://x.test/2.jpg' };
  vi.mocked(upload).mockResolvedValueOnce(answer([added]));
  server.answer(LIST, [...stored, added]);
  await act(async () => result.current.takePhoto({ id: 'camera', response: photo }));
  await act(async () => {
    await answerLate(stored);
    await new Promise((resolve) => setTimeout(resolve, 50));
  });
  expect(result.current.proofs).toEqual([...stored, added]);
});

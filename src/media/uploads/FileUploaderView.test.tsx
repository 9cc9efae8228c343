import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { type UploadRequest, type UploadResult, upload } from '../../platform/uploads';
import { FileUploaderView } from './FileUploaderView';

vi.mock('../../platform/uploads', () => ({ upload: vi.fn() }));

let transfer: UploadRequest;
let reply: (result: UploadResult) => void;
const server = fakeServer();

beforeEach(() => {
  vi.useFakeTimers();
  vi.mocked(upload).mockImplementation((request) => {
    transfer = request;
    return new Promise((resolve, reject) => {
      reply = resolve;
      request.signal?.addEventListener('abort', () => reject(new Error('aborted')));
    });
  });
});
afterEach(() => void vi.useRealTimers());

const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
const press = async (title: string) => {
  fireEvent.click(screen.getByLabelText(title));
  await pass(0);
};
const answer = async (record: object) => {
  reply({ status: 200, body: JSON.stringify({ message: JSON.stringify(record) }) });
  await pass(0);
};
const bar = () => screen.getByRole('progressbar').getAttribute('aria-valuenow');

async function start() {
  const heard = { onProcessComplete: vi.fn(), onProcessAborted: vi.fn() };
  render(<FileUploaderView ignorePicker fileObject={{ uri: '/a/Plan.pdf' }} {...heard} />);
  await pass(300);
  await press('Upload');
  return heard;
}
const isConversionRequired = true;

it('shows the progress of upload and conversion, and reports the file when all pages are there', async () => {
  const { onProcessComplete } = await start();
  act(() => transfer.onProgress?.(44, 100));
  expect(bar()).toBe('40');
  await answer({ isConversionRequired, noOfPages: 10, fileName: 'Plan.pdf' });
  expect(bar()).toBe('25');
  server.answer('getStatus', { conversationStatus: 2, pagesConverted: 5, noOfPages: 10 });
  await pass(2000);
  expect(bar()).toBe('62');
  server.answer('getStatus', {
    conversationStatus: 3,
    pagesConverted: 10,
    noOfPages: 10,
    fileName: 'Plan.pdf',
  });
  await pass(2000);
  await pass(1);
  expect(onProcessComplete.mock.calls).toEqual([
    [{ completionMode: 0, processedFileConfig: expect.objectContaining({ extension: 'pdf', errorCode: 0 }) }],
  ]);
});

it.each<[string, object]>([
  ['a refused question', new Response('', { status: 500 })],
  ['too few pages', { conversationStatus: 3, pagesConverted: 4, noOfPages: 10 }],
])('lets the user cancel after %s, even when the server refuses the cancel', async (_, status) => {
  const { onProcessAborted } = await start();
  await answer({ isConversionRequired, noOfPages: 10 });
  server.answer('getStatus', status);
  await pass(2000);
  expect(onProcessAborted).not.toHaveBeenCalled();
  server.refuse('');
  await press('Cancel');
  await pass(0);
  expect(server.lines().at(-1)).toContain('abortFileProcessingOperation');
  expect(onProcessAborted.mock.calls).toEqual([[]]);
});

it('reports a cancelled upload once, and not as an error', async () => {
  const { onProcessAborted } = await start();
  await press('Cancel');
  await pass(5000);
  expect(onProcessAborted.mock.calls).toEqual([[]]);
  expect(screen.queryByText(/couldn’t be uploaded/)).toBeNull();
});

it('aborts the upload when its screen closes, and reports nothing', async () => {
  const { onProcessAborted } = await start();
  cleanup();
  await pass(5000);
  expect(transfer.signal?.aborted).toBe(true);
  expect(onProcessAborted).not.toHaveBeenCalled();
});

it('tells the server when the user cancels after the last byte was sent', async () => {
  const { onProcessAborted, onProcessComplete } = await start();
  act(() => transfer.onProgress?.(100, 100));
  await press('Cancel');
  expect(onProcessAborted).not.toHaveBeenCalled();
  server.answer('', { isAborted: true });
  await answer({ isConversionRequired: false });
  await pass(5000);
  expect(onProcessAborted.mock.calls).toEqual([[{ isAborted: true }]]);
  expect(onProcessComplete).not.toHaveBeenCalled();
});

it('can still be cancelled after a failed upload', async () => {
  const { onProcessAborted } = await start();
  reply({ status: 200, body: 'no record' });
  await pass(500);
  expect(onProcessAborted).toHaveBeenCalledTimes(1);
  await press('Cancel');
  expect(onProcessAborted).toHaveBeenCalledTimes(2);
});

import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { download } from './downloads.web';
import { files } from './files';
import { upload } from './uploads.web';

const url = 'https://files.test/film.mp4';

beforeEach(() => vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/** Both start a transfer, and return it with a function that lets something move. */
const transfers = {
  async upload(signal: AbortSignal) {
    const progress = { onprogress: (_: object) => {} };
    class Call {
      upload = progress;
      onabort = () => {};
      open() {}
      setRequestHeader() {}
      send() {}
      abort() {
        this.onabort();
      }
    }
    vi.stubGlobal('XMLHttpRequest', Call);
    await files.writeText('/film.mp4', 'film');
    const transfer = upload({ url, file: { path: '/film.mp4' }, signal });
    return { transfer, move: (loaded = 1) => progress.onprogress({ loaded, total: 8_000_000 }) };
  },
  async download(signal: AbortSignal) {
    let move = () => {};
    vi.stubGlobal('fetch', async (_: string, init: RequestInit) => {
      const start = (body: ReadableStreamDefaultController) => {
        move = () => body.enqueue(new Uint8Array(1));
        init.signal?.addEventListener('abort', () => body.error(init.signal?.reason));
      };
      return new Response(new ReadableStream({ start }));
    });
    return { transfer: download({ url, path: '/film.mp4', signal }), move: () => move() };
  },
};

it.each(['upload', 'download'] as const)(
  'the %s of a browser continues while anything moves, and ends a minute later',
  async (name) => {
    const { transfer, move } = await transfers[name](new AbortController().signal);
    const handleEnd = vi.fn();
    transfer.catch(handleEnd);
    for (let times = 1; times <= 5; times++) {
      await vi.advanceTimersByTimeAsync(59_000);
      move();
    }
    await vi.advanceTimersByTimeAsync(59_000);
    expect(handleEnd).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(12_000);
    // Not an "AbortError": nobody has cancelled it.
    expect(handleEnd.mock.calls).toMatchObject([[{ name: 'Error' }]]);
    expect(vi.getTimerCount()).toBe(0);
  },
);

it.each([
  { sent: 500_000, patience: 110_000 },
  { sent: 6_000_000, patience: 260_000 },
])('an upload that has reported $sent bytes may stand still for $patience ms', async ({ sent, patience }) => {
  const { transfer, move } = await transfers.upload(new AbortController().signal);
  const handleEnd = vi.fn();
  transfer.catch(handleEnd);
  await vi.advanceTimersByTimeAsync(1000);
  move(sent);
  await vi.advanceTimersByTimeAsync(patience - 1000);
  expect(handleEnd).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(12_000);
  expect(handleEnd).toHaveBeenCalledOnce();
});

it.each(['upload', 'download'] as const)('the %s of a browser can be cancelled', async (name) => {
  const cancelling = new AbortController();
  const { transfer } = await transfers[name](cancelling.signal);
  const end = expect(transfer).rejects.toMatchObject({ name: 'AbortError' });
  await vi.advanceTimersByTimeAsync(1000);
  cancelling.abort();
  await end;
});

import { afterEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { copyLink } from './copyLink';

const { showSnackbar } = fakeServer();
afterEach(() => vi.unstubAllGlobals());

/** How browsers copied before they had a clipboard API, and still can in embedded pages. */
const copyMarked = vi.fn(() => false);
document.execCommand = copyMarked;

const refusal = new Error('NotAllowedError');
function stubClipboard(isRefused = false) {
  const answer = async (given: unknown) => {
    if (isRefused) throw refusal;
    await given;
  };
  const write = vi.fn(([{ content }]: { content: Promise<Blob> }[]) => answer(content));
  const writeText = vi.fn(answer);
  vi.stubGlobal('navigator', { clipboard: { write, writeText } });
  return { write, writeText };
}
function stubClipboardItem() {
  class ClipboardItem {
    readonly content: Promise<Blob>;
    constructor(contents: Record<string, Promise<Blob>>) {
      this.content = contents['text/plain'];
    }
  }
  vi.stubGlobal('ClipboardItem', ClipboardItem);
}

it('starts to copy while the button is pressed, before the server has sent the link', async () => {
  stubClipboardItem();
  const { write } = stubClipboard();
  const link = Promise.withResolvers<string>();
  const copied = copyLink(link.promise);
  expect(write).toHaveBeenCalledOnce();
  link.resolve('https://korval.test/1');
  expect(await copied).toBe(true);
  expect(await (await write.mock.calls[0][0][0].content).text()).toBe('https://korval.test/1');
});

it.each([
  ['the server sends none', true, false, () => Promise.reject(new Error('500')), '500'],
  ['the browser refuses it', true, true, async () => 'https://korval.test/1', 'refused'],
  ['an older browser refuses it', false, true, async () => 'https://korval.test/1', 'refused'],
])('says that nothing was copied when %s', async (_, hasItems, isRefused, ask, reason) => {
  if (hasItems) stubClipboardItem();
  stubClipboard(isRefused);
  await expect(copyLink(ask())).rejects.toThrow(reason);
  expect(showSnackbar.mock.calls[0][0].text).toContain('couldn’t be copied');
});

it('copies no refusal in place of a link', async () => {
  stubClipboardItem();
  stubClipboard();
  await expect(copyLink(Promise.resolve({ status: false } as any))).rejects.toMatchObject({ status: 200 });
});

it('copies a marked text where the page may not use the clipboard itself', async () => {
  stubClipboard(true);
  copyMarked.mockReturnValueOnce(true);
  expect(await copyLink(Promise.resolve('https://korval.test/1'))).toBe(true);
  expect(showSnackbar).not.toHaveBeenCalled();
});

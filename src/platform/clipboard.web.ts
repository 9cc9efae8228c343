import type { Clipboard } from './clipboard';

/** For pages loaded without HTTPS or shown within another page, where browsers refuse `navigator.clipboard`. */
function copyMarked(text: string): boolean {
  const field = document.createElement('textarea');
  field.value = text;
  document.body.append(field);
  field.select();
  const isCopied = document.execCommand('copy');
  field.remove();
  return isCopied;
}

export const clipboard: Clipboard = {
  copy: async (text) => {
    try {
      if (typeof text === 'string' || !globalThis.ClipboardItem) {
        await navigator.clipboard.writeText(await text);
        return true;
      }
      // Safari refuses a copy once the press is over, but accepts a promise for the text during the press.
      const blob = text.then((loaded) => new Blob([loaded], { type: 'text/plain' }));
      // A browser that refuses at once never reads `blob`: nothing else would catch its failure.
      blob.catch(() => undefined);
      await navigator.clipboard.write([new ClipboardItem({ 'text/plain': blob })]);
      return true;
    } catch {
      return copyMarked(await text);
    }
  },
  paste: async () => {
    try {
      return await navigator.clipboard.readText();
    } catch {
      return '';
    }
  },
};

import type { Clipboard } from './clipboard';

/** For pages without encryption or within another page, which browsers keep from the clipboard itself. */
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
      // Safari takes nothing once the press is over, but a text that is still on its way.
      const blob = text.then((loaded) => new Blob([loaded], { type: 'text/plain' }));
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

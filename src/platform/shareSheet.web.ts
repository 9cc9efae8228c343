import { nameOf, toPath } from './filePaths';
import { files, readBlob } from './files.web';
import type { ShareSheet } from './shareSheet';

/** Deletes the app's copy of a file that the browser has saved, unless it was downloaded again. */
async function forget(path: string, modifiedAt: number | null): Promise<void> {
  const isOurs = toPath(path).startsWith(`${files.downloadsDirectory}/`);
  if (isOurs && (await files.info(path)).modifiedAt === modifiedAt) await files.delete(path);
}

async function save(path: string, mimeType?: string): Promise<boolean> {
  try {
    const blob = await readBlob(path);
    const url = URL.createObjectURL(mimeType ? new Blob([blob], { type: mimeType }) : blob);
    const link = document.createElement('a');
    link.href = url;
    link.download = nameOf(toPath(path));
    link.click();
    const { modifiedAt } = await files.info(path);
    setTimeout(() => {
      URL.revokeObjectURL(url);
      void forget(path, modifiedAt);
    }, 60_000);
    return true;
  } catch {
    return false;
  }
}

/** A browser without a share sheet gets the text in the clipboard; files are saved to its downloads. */
export const shareSheet: ShareSheet = {
  share: async ({ title, message, url }) => {
    try {
      if (navigator.share) await navigator.share({ title, text: message, url });
      else await navigator.clipboard.writeText(message || url || '');
      return true;
    } catch {
      return false;
    }
  },
  isClipboard: () => !navigator.share,
  shareFile: save,
  openFile: save,
};

import { File } from 'expo-file-system';
import { Share, type ShareContent, type ShareOptions } from 'react-native';
import { toFileUri } from './filePaths';
import { leavingWindows } from './leavingWindows';

export interface ShareSheet {
  /** Shares a text or link. Resolves with false if the user closed the sheet, or if there is none. */
  share(content: ShareContent, options?: ShareOptions): Promise<boolean>;
  /** Whether there is no share sheet, so that texts are copied to the clipboard instead. */
  isClipboard(): boolean;
  /** Hands a file to another app. */
  shareFile(path: string, mimeType?: string): Promise<boolean>;
  /** Shows a file: the system's preview on iOS, an app for its type on Android. False when none can. */
  openFile(path: string, mimeType?: string): Promise<boolean>;
}

export const shareSheet: ShareSheet = {
  share: async (content, options) => {
    await leavingWindows.haveGone();
    try {
      return (await Share.share(content, options)).action === Share.sharedAction;
    } catch {
      return false;
    }
  },
  isClipboard: () => false,
  shareFile: async (path, mimeType) => {
    await leavingWindows.haveGone();
    try {
      await (await import('expo-sharing')).shareAsync(toFileUri(path), { mimeType });
      return true;
    } catch {
      return false;
    }
  },
  openFile: async (path, mimeType) => {
    await leavingWindows.haveGone();
    try {
      await new File(toFileUri(path)).preview({ mimeType });
      return true;
    } catch {
      return false;
    }
  },
};

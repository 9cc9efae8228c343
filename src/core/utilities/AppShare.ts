import type { ShareContent, ShareOptions } from 'react-native';
import { toFileUri } from '../../platform/filePaths';
import { shareSheet } from '../../platform/shareSheet';
import { PlatformHelper } from '../device/PlatformHelper';
import { CurrentLanguage } from '../languages/CurrentLanguage';
import { showSnackbar } from '../notices';
import { showFailureBriefly } from '../showFailure';
import { CurrentTheme } from '../theme/CurrentTheme';

interface ShareRequest {
  /** `url` is a local file or a link. */
  content?: { title?: string; message?: string; url?: string };
  options?: ShareOptions;
  /** On Android, opens the file in an app for its type instead of sharing it. */
  shouldOpenInAndroid?: boolean;
  mimeTypeForAndroid?: string;
  isTextSharing?: boolean;
}

const TITLE = 'Share';

const isLink = (url: string) => /^https?:/i.test(url);

export const AppShare = {
  share({
    content = {},
    options = {},
    shouldOpenInAndroid = false,
    mimeTypeForAndroid = '',
    isTextSharing = false,
  }: ShareRequest): void {
    const { message = '', url } = content;
    if (PlatformHelper.isiOS()) {
      const iosOptions: ShareOptions = {
        subject: TITLE,
        tintColor: CurrentTheme.Theme.PRIMARYCOLOR,
        dialogTitle: '',
        excludedActivityTypes: [
          'com.apple.UIKit.activity.AssignToContact',
          'com.apple.UIKit.activity.AirDrop',
        ],
        ...options,
      };
      if (isTextSharing) void AppShare.onShare({ title: TITLE, message }, iosOptions);
      else if (url && isLink(url))
        void AppShare.onShare({ title: TITLE, message, ...content, url }, iosOptions);
      // Don't add a text to a file: iPhones share it as a separate item, and some apps take only the text.
      else if (url) void AppShare.onShare({ title: TITLE, url: toFileUri(url) }, iosOptions);
      return;
    }
    if (shouldOpenInAndroid) {
      if (url && mimeTypeForAndroid) void openOrShare(url, mimeTypeForAndroid);
    } else if (isTextSharing) void AppShare.onShare({ title: TITLE, message });
    else if (url) void shareSheet.shareFile(url, mimeTypeForAndroid || undefined);
  },

  async onShare(content: ShareContent, options?: ShareOptions): Promise<boolean> {
    const isShared = await shareSheet.share(content, options);
    if (shareSheet.isClipboard()) {
      const { journey, share } = CurrentLanguage.Language;
      if (isShared) showSnackbar({ text: share.copyLinkSuccess });
      else showFailureBriefly(journey.copyFailed);
    }
    return isShared;
  },
};

/** When no app can open this type of file, the share sheet offers apps that can at least take it. */
async function openOrShare(path: string, mimeType: string) {
  if (!(await shareSheet.openFile(path, mimeType))) await shareSheet.shareFile(path, mimeType);
}

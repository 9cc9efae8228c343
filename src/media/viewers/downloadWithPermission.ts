import { PlatformHelper } from '../../core/device/PlatformHelper';
import type { Attachment } from '../../core/files/attachmentDownloads';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showSnackbar } from '../../core/notices';
import {
  isPermissionsDenied,
  requestPermissionForFileDownload,
} from '../../core/permissions/PermissionsHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SNACKBAR_DURATION } from '../../core/theme/constants';

/** `kind` is the word of the download's path, as "buzz". */
export function downloadWithPermission(attachment: Attachment, kind?: string) {
  if (PlatformHelper.isiOS()) {
    SimpleFileHelper.downloadAttachment(attachment, kind);
    return;
  }
  void requestPermissionForFileDownload((results) => {
    if (!isPermissionsDenied(results)) SimpleFileHelper.downloadAttachment(attachment, kind);
    else {
      showSnackbar({
        text: CurrentLanguage.Language.module.permissionMandatoryText,
        duration: SNACKBAR_DURATION,
        backgroundColor: CurrentTheme.Theme.ALERT,
      });
    }
  });
}

import { PlatformHelper } from '../../core/device/PlatformHelper';
import type { Attachment } from '../../core/files/attachmentDownloads';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import {
  isPermissionsDenied,
  requestPermissionForFileDownload,
} from '../../core/permissions/PermissionsHelper';
import { showFailure } from '../../core/showFailure';

/** `kind` is the word of the download's path, as "buzz". */
export function downloadWithPermission(attachment: Attachment, kind?: string) {
  if (PlatformHelper.isiOS()) {
    SimpleFileHelper.downloadAttachment(attachment, kind);
    return;
  }
  void requestPermissionForFileDownload((results) => {
    if (!isPermissionsDenied(results)) SimpleFileHelper.downloadAttachment(attachment, kind);
    else showFailure(CurrentLanguage.Language.module.permissionMandatoryText);
  });
}

import { PlatformHelper } from '../../core/device/PlatformHelper';
import type { Attachment } from '../../core/files/attachmentDownloads';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import {
  isPermissionsDenied,
  requestPermissionForFileDownload,
} from '../../core/permissions/PermissionsHelper';
import { showFailure } from '../../core/showFailure';

/** Runs the download once files may be saved; says so when they may not. */
export function withDownloadPermission(download: () => void) {
  if (PlatformHelper.isiOS()) {
    download();
    return;
  }
  void requestPermissionForFileDownload((results) => {
    if (!isPermissionsDenied(results)) download();
    else showFailure(CurrentLanguage.Language.module.permissionMandatoryText);
  });
}

/** `kind` is the word of the download's path, as "buzz". */
export const downloadWithPermission = (attachment: Attachment, kind?: string) =>
  withDownloadPermission(() => SimpleFileHelper.downloadAttachment(attachment, kind));

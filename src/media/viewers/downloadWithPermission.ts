import type { Attachment } from '../../core/files/attachmentDownloads';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { maySaveFiles } from '../../core/permissions/PermissionsHelper';
import { showFailure } from '../../core/showFailure';

/** Starts the download if the user allows the app to save files. Otherwise shows why that is necessary. */
export function withDownloadPermission(download: () => void) {
  void maySaveFiles().then((isAllowed) => {
    if (isAllowed) download();
    else showFailure(CurrentLanguage.Language.module.permissionMandatoryText);
  });
}

/** `kind` begins the path of the download request, for example "buzz". */
export const downloadWithPermission = (attachment: Attachment, kind?: string) =>
  withDownloadPermission(() => SimpleFileHelper.downloadAttachment(attachment, kind));

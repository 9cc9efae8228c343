import type { Attachment } from '../core/files/attachmentDownloads';
import { downloadWithPermission } from '../media/viewers/downloadWithPermission';

/** A file as web apps describe it. Some send only an address. */
interface PageFile extends Partial<Attachment> {
  url?: string;
}

/** Saves a file that a web app asks for, and shows it. */
export function downloadPageFile(file: PageFile | undefined) {
  const fileUrl = file?.fileUrl || file?.url;
  if (!fileUrl) return;
  const { attachmentId, fileId, url } = file;
  const consumableUrl = file.consumableUrl || (attachmentId || fileId ? undefined : url || fileUrl);
  downloadWithPermission({ ...file, fileUrl, consumableUrl });
}

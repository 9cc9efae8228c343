import { SimpleFileHelper } from '../core/files/SimpleFileHelper';
import { BuzzPostItemAttachment } from '../models/buzz/BuzzPostItemAttachment';
import type { ServerRecord } from '../models/ServerRecord';

/** One file attached to something on the server, or just uploaded. */
export class FileAttachment extends BuzzPostItemAttachment {
  static readonly AttachmentTypes = { FILE: 1, AUDIO: 2, VIDEO: 3, IMAGE: 1000 } as const;
  /** Numbers the same kinds differently from `AttachmentTypes`: each belongs to a field of its own. */
  static readonly MediaTypes = { VIDEO: 1, AUDIO: 2, FILE: 3 } as const;

  attachmentContextType: any;
  /** A user id. */
  uploadedBy: number;

  constructor(record?: ServerRecord<FileAttachment> | null) {
    super(record);
    this.attachmentContextType = record?.attachmentContextType;
    this.uploadedBy = record?.uploadedBy || 0;
  }

  override setFileUrl(url: string) {
    this.fileUrl = url;
    if (url) this.fileExtension = SimpleFileHelper.getFileExtensionFromFileUrl(url);
  }
}

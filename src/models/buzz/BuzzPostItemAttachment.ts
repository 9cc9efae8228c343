import { FileProcessing } from '../../core/files/FileProcessing';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { readList } from '../../core/lib/readValues';
import type { ServerRecord } from '../ServerRecord';

export type BuzzAttachmentRecord = ServerRecord<BuzzPostItemAttachment>;

/** A file of a Riru post. Its JSON form goes to the server with the post. */
export class BuzzPostItemAttachment {
  attachmentId: number;
  fileUrl: string;
  /** Without a dot. */
  fileExtension: string;
  attachmentMetaData: string;
  /** Null while an attachment that was uploaded again is being converted. */
  convertedPagesInfo: { pageUrl: string }[] | null;
  isDownloadable: boolean;
  attachmentType: number;
  mediaType: number;

  constructor(given?: BuzzAttachmentRecord | null) {
    const record: BuzzAttachmentRecord = given ?? {};
    this.attachmentId = record.attachmentId || 0;
    this.fileUrl = record.fileUrl || '';
    this.fileExtension = String(record.fileExtension || '').replace('.', '');
    this.attachmentMetaData = record.attachmentMetaData || '';
    this.convertedPagesInfo = readList(record.convertedPagesInfo);
    this.isDownloadable = record.isDownloadable || false;
    this.attachmentType = record.attachmentType || 1;
    this.mediaType = record.mediaType || 1;
  }

  isNew() {
    return !this.fileUrl && !this.attachmentMetaData;
  }
  setAttachmentId(attachmentId: number) {
    this.attachmentId = attachmentId;
  }
  setConvertedPagesInfo(pages: { pageUrl: string }[]) {
    this.convertedPagesInfo = pages;
  }
  setFileUrl(url: string) {
    this.fileUrl = url;
    if (url) this.fileExtension = url.slice(url.lastIndexOf('.') + 1);
  }
  isPreviewable() {
    const { SupportedDocumentFileExtensions, SupportedVideoFileExtensions } = FileProcessing;
    return [...SupportedDocumentFileExtensions, ...SupportedVideoFileExtensions].includes(this.fileExtension);
  }
  /** For a document that it cannot open, the server lists the file itself as the only page. */
  isPasswordProtected() {
    const pages = this.convertedPagesInfo ?? [];
    return (
      SimpleFileHelper.isDocumentType(this.fileExtension) &&
      pages.length === 1 &&
      Boolean(pages[0]?.pageUrl?.includes(this.fileUrl))
    );
  }
  prepForReUpload() {
    this.fileUrl = '';
    this.attachmentMetaData = '';
    this.convertedPagesInfo = null;
  }
}

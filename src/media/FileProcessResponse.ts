import { readList } from '../core/lib/readValues';
import type { ServerRecord } from '../models/ServerRecord';

const ConversionStatus = { NOTSTARTED: 1, INPROGRESS: 2, COMPLETED: 3 } as const;

/** How far the server is with converting a file into pages. Status requests send the record back. */
export class FileProcessResponse {
  static readonly ConversionStatus = ConversionStatus;

  contextId: number | string;
  contextType: number | string;
  attachmentId: number | string;
  fileName: string;
  filePath: string;
  /** The conversion's status. The server spells the field like this. */
  conversationStatus: number;
  fileType: any;
  pagesConverted: number;
  noOfPages: number;
  conversionToken: string;
  activityId: number;
  isConversionRequired: boolean;
  errorCode: number;
  convertedPagesInfo: any[];
  actualContentPaths: any[];
  previewContentPaths: any[];

  constructor(given?: ServerRecord<FileProcessResponse> | null) {
    const record: ServerRecord<FileProcessResponse> = given ?? {};
    this.contextId = record.contextId || 0;
    this.contextType = record.contextType || 0;
    this.attachmentId = record.attachmentId || 0;
    this.fileName = record.fileName || '';
    this.filePath = record.filePath || '';
    this.conversationStatus = record.conversationStatus || ConversionStatus.NOTSTARTED;
    this.fileType = record.fileType;
    this.pagesConverted = record.pagesConverted || 0;
    this.noOfPages = record.noOfPages || 0;
    this.conversionToken = record.conversionToken || '';
    this.activityId = record.activityId || 0;
    this.isConversionRequired = record.isConversionRequired === true;
    this.errorCode = record.errorCode || 0;
    this.convertedPagesInfo = readList(record.convertedPagesInfo);
    this.actualContentPaths = readList(record.actualContentPaths);
    this.previewContentPaths = readList(record.previewContentPaths);
  }

  isConversionNotStarted() {
    return this.conversationStatus === ConversionStatus.NOTSTARTED;
  }
  isConversionProcessInProgress() {
    return this.conversationStatus === ConversionStatus.INPROGRESS;
  }
  isConversionStatusCompleted() {
    return this.conversationStatus === ConversionStatus.COMPLETED;
  }
  /** The server may report the status "completed" before the last pages are converted. */
  isConversionProcessCompleted() {
    return (
      this.isConversionStatusCompleted() && this.noOfPages !== 0 && this.pagesConverted === this.noOfPages
    );
  }
  isAnyPageConverted() {
    return (
      this.isConversionProcessInProgress() && this.pagesConverted > 0 && this.pagesConverted <= this.noOfPages
    );
  }
  getPagesConverted() {
    return this.pagesConverted;
  }
  getTotalPageCount() {
    return this.noOfPages;
  }
}

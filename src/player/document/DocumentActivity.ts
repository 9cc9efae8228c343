import { parseJson } from '../../core/lib/parseJson';
import { readList, readNumber, readRecords } from '../../core/lib/readValues';
import type { AttachmentPage } from '../../media/viewers/requests';

export interface DocumentActivityRecord {
  activityId?: number;
  activityName?: string;
  extension?: string;
  analyticsId: number;
  /** In minutes. */
  cumulativeTimeSpent?: number | null;
  convertedPagesInfo?: AttachmentPage[] | null;
  /** The reading times of earlier visits, each a JSON text. */
  usageAnalytics?: string[] | null;
  isComplete?: boolean;
  isDownloadable?: boolean;
  isEmbedded?: boolean;
  isPublished?: boolean;
  isPersonalized?: boolean;
  isMandatory?: boolean;
  originalUrl?: string;
}

/** A document that the server has converted to one picture for each page. */
export class DocumentActivity {
  activityId: number;
  activityName: string;
  extension: string;
  analyticsId: number;
  /** Minutes spent on earlier visits. */
  cumulativeTimeSpent: number;
  convertedPagesInfo: AttachmentPage[];
  usageAnalytics: unknown[];
  isComplete: boolean;
  isDownloadable: boolean;
  isEmbedded: boolean;
  isPublished: boolean;
  isPersonalized: boolean;
  isMandatory: boolean;
  originalUrl: string | undefined;

  constructor(record: DocumentActivityRecord) {
    this.activityId = readNumber(record.activityId, 0);
    this.activityName = record.activityName || '';
    this.extension = record.extension || '';
    this.analyticsId = record.analyticsId;
    this.cumulativeTimeSpent = readNumber(record.cumulativeTimeSpent, 0);
    this.convertedPagesInfo = readRecords(record.convertedPagesInfo);
    this.usageAnalytics = readList(record.usageAnalytics)
      .filter(Boolean)
      .map((text) => parseJson(text));
    this.isComplete = record.isComplete === true;
    this.isDownloadable = record.isDownloadable !== false;
    this.isEmbedded = record.isEmbedded === true;
    this.isPublished = record.isPublished === true;
    this.isPersonalized = record.isPersonalized === true;
    this.isMandatory = record.isMandatory !== false;
    this.originalUrl = record.originalUrl;
  }
}

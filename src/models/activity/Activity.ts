import { ActivityTypes } from '../../core/activityTypes';
import { fileIcons } from '../../core/files/fileIcons';
import { readNumber, readRecord } from '../../core/lib/readValues';
import { urlPart } from '../../core/lib/urlPart';
import { getApiMethodByActivityType } from '../../core/offline/activityPaths';
import type { ServerRecord } from '../ServerRecord';
import { temporaryId } from '../temporaryId';
import { activityDisplayMeta } from './activityDisplay';
import { downloadActivity, downloadFile } from './activityDownload';

/** The part that an activity plays in its module. */
const ActivityMappingTypes = {
  NORMAL: 0,
  PRE_MODULE: 1,
  TRAINING_MATERIAL: 2,
  POST_MODULE: 3,
  LIVE: 4,
} as const;

interface MappingMetadata {
  /** Shared by the language variants of one activity. */
  groupId?: string | number;
  contentLanguage?: string;
}

export type ActivityRecord = ServerRecord<Activity, { mappingMetadata: string | MappingMetadata }>;

const icons: Record<number, string> = {
  [ActivityTypes.ASSIGNMENT]: 'assessmentSVG',
  [ActivityTypes.QUIZ]: 'quizSVG',
  [ActivityTypes.WEBLINK]: 'weblinkSVG',
  [ActivityTypes.VIDEO]: 'videoSVG',
  [ActivityTypes.INTERACTIVE]: 'interactiveSVG',
  [ActivityTypes.YOUTUBE_VIDEO]: 'youtubeSVG',
  [ActivityTypes.FLASHCARD]: 'flashcardSVG',
  [ActivityTypes.NEW_OBJECTIVE_QUIZ]: 'quizSVG',
};

const offlineTypes: number[] = [ActivityTypes.DIGITAL_WHITEBOARD, ActivityTypes.VIDEO, ActivityTypes.QUIZ];

/** One learning item of a module: a document, a quiz, a video and so on. */
export class Activity {
  static ActivityTypes = ActivityTypes;
  static ActivityMappingTypes = ActivityMappingTypes;
  static downloadActivity = downloadActivity;
  static downloadFile = downloadFile;

  activityId: number;
  activityType: number;
  activityOrder: number;
  name: string;
  /** JSON text of settings that depend on the type. */
  metaInformation: string;
  /** Pages, questions, cards or seconds. */
  volume: number;
  isMandatory: boolean;
  isPersonalized: boolean;
  isConsumed: boolean;
  isCompleted: boolean;
  isFirstTimeCompletion: boolean;
  isGraded: boolean;
  mappingType: number;
  /** Seconds */
  estimatedDuration: number;
  documentFileExtension: string;
  isInProgress: boolean;
  isRevealed: boolean;
  lastAccessedDate: string | null;
  isValid: boolean | null | undefined;
  mappingMetadata: MappingMetadata;
  completionDate: string | null;

  constructor(given?: ActivityRecord | null) {
    const record: ActivityRecord = given ?? {};
    // An empty object as id, so that an activity without one never equals another.
    this.activityId = record.activityId || ({} as number);
    this.activityType = readNumber(record.activityType, 0) || ActivityTypes.DIGITAL_WHITEBOARD;
    this.activityOrder = readNumber(record.activityOrder, 0);
    this.name = record.name || '';
    this.metaInformation = record.metaInformation || '';
    this.volume = readNumber(record.volume, 0);
    this.isMandatory = record.isMandatory !== false;
    this.isPersonalized = record.isPersonalized || false;
    this.isConsumed = record.isCompleted !== false;
    this.isCompleted = record.isCompleted === true;
    this.isFirstTimeCompletion = record.isCompleted === true;
    this.isGraded = record.isGraded || false;
    this.mappingType = readNumber(record.mappingType, 0) || ActivityMappingTypes.NORMAL;
    this.estimatedDuration = readNumber(record.estimatedDuration, 0);
    this.documentFileExtension = record.documentFileExtension || '';
    this.isInProgress = record.isInProgress || false;
    this.isRevealed = record.isRevealed || false;
    this.lastAccessedDate = record.lastAccessedDate ?? null;
    this.isValid = record.isValid;
    const mapping = readRecord(record.mappingMetadata);
    this.mappingMetadata =
      Object.keys(mapping).length > 0
        ? mapping
        : {
            groupId: `${record.activityId}-${record.activityType}-${temporaryId()}`,
            contentLanguage: 'en',
          };
    this.completionDate = record.completionDate ?? null;
  }

  static canMakeActivityOffline(activityType: number): boolean {
    return offlineTypes.includes(activityType);
  }

  /** A key of the image asset table. */
  getActivitySVGTypeIcons(): string {
    if (this.activityType === ActivityTypes.DIGITAL_WHITEBOARD) {
      return fileIcons.getSVGDocumentTypeExtension(this.documentFileExtension);
    }
    return icons[this.activityType] ?? 'documentSlideSVG';
  }

  /** The main API's path that loads the activity. */
  getApiMethodByActivityType(isHostedModule = false, moduleId?: number | string): string {
    const isInteractive = this.activityType === ActivityTypes.INTERACTIVE;
    const pathType = isInteractive ? ActivityTypes.DIGITAL_WHITEBOARD : this.activityType;
    const path = getApiMethodByActivityType(pathType, this.activityId);
    const query = `isHostedModule=${isHostedModule}&moduleId=${urlPart(moduleId)}`;
    return `${path}${path.includes('?') ? '&' : '?'}${query}`;
  }

  getActivityTypeDisplayMeta() {
    return activityDisplayMeta(this);
  }

  /** Minutes; 0 for a quiz without a time limit. */
  getAssessedDuration(): number {
    const { estimatedTime } = this.getActivityTypeDisplayMeta();
    return estimatedTime === -1 ? 0 : estimatedTime;
  }
}

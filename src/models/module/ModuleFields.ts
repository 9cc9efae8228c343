import { readNumber, readNumeric, readRecord, readRecords, withNumbers } from '../../core/lib/readValues';
import type { ActivityRecord } from '../activity/Activity';
import type { ServerRecord } from '../ServerRecord';

export interface BatchInfo {
  batchId: number;
  batchName?: string;
  batchStartDate?: string;
  batchEndDate?: string;
  /** One of `Module.States`. */
  batchStatus?: number;
  /** JSON text of the batch's settings. */
  batchMetaData?: string;
  attachments?: unknown[] | null;
}

export interface ModuleAttribute {
  attributeId?: number;
  attributeName: string;
  attributeValue: string;
  attributeMeta?: any;
}

interface DiscoverabilityData {
  moduleTags?: { tagName: string; isPrimary?: boolean }[];
  moduleAttributeValues?: ModuleAttribute[];
  isSelfEnrollmentAllowed?: boolean;
}

/** A module that has to be completed before another one. It may list its own prerequisites. */
export interface PreRequisiteModule {
  moduleId: number;
  name?: string;
  preRequisiteModules?: PreRequisiteModule[] | null;
}

export interface SentModuleFields {
  activities: ActivityRecord[];
  moduleType: number | string;
  /** What some replies call the `name`. */
  moduleName: string;
  isExternalProvider: boolean;
}

export type ModuleRecord = ServerRecord<ModuleFields, SentModuleFields>;

/** What the server says about a module. `Module` adds the rules. */
export class ModuleFields {
  moduleId: number;
  name: string;
  /** May hold HTML. */
  description: string;
  /** One of `Module.ModuleTypes`. */
  moduleType: number;
  moduleImageUrl: string;
  /** Logo of the content's partner, shown in place of the type's name. */
  moduleTypeImageUrl: string | null;
  enrollmentUrl: string;
  /** One of `LearningPartnerTables.Partners`. */
  moocPartnerId: number;
  moocCourseProviderName: string;
  providerName: string;
  /** JSON texts: the module's settings, the learner's enrolment and attendance. */
  metaInformation: string;
  audienceMeta: string;
  participationLog: string;
  /** The learner's classroom batch. */
  batchInfo: BatchInfo | null;
  /** One of `Module.States`. */
  moduleState: number;
  moduleDueDate: string;
  publishDate: string;
  lessonId: number | undefined;
  skillId: number | undefined;
  skillName: string;
  skillNames: string | string[] | undefined;
  allSkills: { skillName: string }[];
  skillUserDetails: { skillId: number; skillName: string }[];
  preRequisiteModules: PreRequisiteModule[];
  discoverabilityData: DiscoverabilityData;
  /** False for a module that is locked. */
  isAccessible: boolean | undefined;
  isMandatory: boolean;
  isEnrolledAlready: boolean;
  isMappedUnderJourney: boolean;
  isComplete: boolean | undefined;
  completionPercentage: number;
  completedLearnersCount: number;
  activityCount: number;
  /** Minutes */
  estimatedTime: number | undefined;
  estimatedDurationForAllActivities: number | undefined;
  matchedActivityName: string;
  modulePrice: number;
  moduleCost: number;
  versionNumber: number;
  authorUserId: number | undefined;
  recommended: boolean;
  moduleRating: number | undefined;
  isRecordingAvailable: boolean;
  sharableLink: string;
  hostedModuleInfo: Record<string, any> | undefined;
  // `metaInformation` may hold these fields, too; its values then replace them.
  surveyId: number | string | null | undefined;
  moduleCourseType: number | null | undefined;
  isCertificateAvailable: boolean | null | undefined;
  isCertificateTrack: boolean | null | undefined;
  selectedTheme: number;
  // The server doesn't send the fields below: screens set them.
  /** The category in which a `recommended` module was shown, by its name in the logs. */
  recommendationCategory?: string;
  /** True by default. `isEnrolledAlready` says whether the learner is enrolled. */
  enrolledAlready?: boolean;
  isEnrolledInSkill?: boolean;
  evaluationId?: number;
  evaluationRunId?: number;
  evaluationName?: string;

  constructor(record: ModuleRecord) {
    this.moduleId = record.moduleId as number;
    this.name = record.name || record.moduleName || '';
    this.description = record.description || '';
    this.moduleType = readNumeric(record.moduleType) as number;
    this.moduleImageUrl = record.moduleImageUrl || '';
    this.moduleTypeImageUrl = record.moduleTypeImageUrl || null;
    this.enrollmentUrl = record.enrollmentUrl || '';
    this.moocPartnerId = record.moocPartnerId || 0;
    this.moocCourseProviderName = record.moocCourseProviderName || '';
    this.providerName = record.providerName || '';
    this.metaInformation = record.metaInformation || '';
    this.audienceMeta = record.audienceMeta || '';
    this.participationLog = record.participationLog || '';
    this.batchInfo = record.batchInfo ? withNumbers(record.batchInfo, ['batchId', 'batchStatus']) : null;
    this.moduleState = readNumber(record.moduleState, 0);
    this.moduleDueDate = record.moduleDueDate || '';
    this.publishDate = record.publishDate || '';
    this.lessonId = record.lessonId ?? undefined;
    this.skillId = record.skillId ?? undefined;
    this.skillName = record.skillName || '';
    this.skillNames = record.skillNames ?? undefined;
    this.allSkills = readRecords(record.allSkills);
    this.skillUserDetails = readRecords(record.skillUserDetails);
    this.preRequisiteModules = readRecords(record.preRequisiteModules);
    this.discoverabilityData = readRecord(record.discoverabilityData);
    this.isAccessible = record.isAccessible ?? undefined;
    this.isMandatory = record.isMandatory || false;
    this.isEnrolledAlready = record.isEnrolledAlready || false;
    this.isMappedUnderJourney = record.isMappedUnderJourney || false;
    this.isComplete = record.isComplete ?? undefined;
    this.completionPercentage = readNumber(record.completionPercentage, 0);
    this.completedLearnersCount = readNumber(record.completedLearnersCount, 0);
    this.activityCount = readNumber(record.activityCount, 0);
    this.estimatedTime = readNumeric(record.estimatedTime) ?? undefined;
    this.estimatedDurationForAllActivities =
      readNumeric(record.estimatedDurationForAllActivities) ?? undefined;
    this.matchedActivityName = record.matchedActivityName || '';
    this.modulePrice = readNumber(record.modulePrice, 0);
    this.moduleCost = readNumber(record.moduleCost, 0);
    this.versionNumber = readNumber(record.versionNumber, 0);
    this.authorUserId = record.authorUserId ?? undefined;
    this.recommended = record.recommended || false;
    this.moduleRating = readNumeric(record.moduleRating) ?? undefined;
    this.isRecordingAvailable = record.isRecordingAvailable || false;
    this.sharableLink = record.sharableLink || '';
    this.hostedModuleInfo = record.hostedModuleInfo ?? undefined;
    this.surveyId = record.surveyId;
    this.moduleCourseType = readNumeric(record.moduleCourseType);
    this.isCertificateAvailable = record.isCertificateAvailable;
    this.isCertificateTrack = record.isCertificateTrack;
    this.selectedTheme = readNumber(record.selectedTheme, 0);
  }
  getMetaInformation(): Record<string, any> {
    return readRecord(this.metaInformation);
  }
}

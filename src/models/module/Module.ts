import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { LearningPartnerTables } from '../../core/editions/LearningPartnerTables';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { readList, readRecord, readRecords, readText } from '../../core/lib/readValues';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { BuzzPostActionContextTypes, type ShareData } from '../buzz/buzzTypes';
import { getBatchAudienceMeta } from '../classroom/getBatchAudienceMeta';
import { presentMembers } from '../presentMembers';
import { readDate } from '../readDate';
import { isMandatoryActivitiesCompleted, isThisTheLastActivityToComplete } from './activityRules';
import { isSelfEnrolledToBatch, isUnenrollRestricted, isUserPresent } from './attendance';
import {
  checkForApproval,
  checkForPreEnrollCriteria,
  directEnroll,
  getReporteeEnrollToModuleUrl,
  mayEnroll,
  onEnroll,
} from './enrolment';
import type { ModuleAttribute, ModuleFields, ModuleRecord, PreRequisiteModule } from './ModuleFields';
import { ModuleWithActivities } from './ModuleWithActivities';
import {
  doesThisClassroomModuleBatchHasAnyConflicts,
  showClassroomModulesConflictAlert,
  showModuleNotCompatibleAlert,
} from './moduleAlerts';
import {
  getClassroomModuleActivityMappedTypeName,
  getModuleBackgroundColorByType,
  getModuleTextByType,
  getModuleTypesAndNames,
  getModuleTypeText,
  getTabRouteName,
  mapModuleTypeToModuleName,
} from './moduleTexts';
import * as types from './moduleTypes';
import { getModuleApprovalStatus, getSharableLink } from './requests';
import { onUnEnrollModule, showUnEnrollModuleAlert } from './unEnrolment';

const { ModuleTypes, States } = types;
const { Partners, PartnerLogos } = LearningPartnerTables;

const COMPUTER_ONLY_TAG = 'pc-only-for-assessments';
const SETTINGS_ON_MODULE = [
  'surveyId',
  'moduleCourseType',
  'isCertificateAvailable',
  'selectedTheme',
  'isCertificateTrack',
];
const PARTNERS_WITH_LOGO = [
  'UDEMY',
  'HMM',
  'CULTUREWIZARD',
  'BIGTHINK',
  'ROSETTASTONE',
  'GAMELEARN',
  'EDX',
] as const;

/** A unit of learning that people enrol in. */
export class Module extends ModuleWithActivities {
  static ModuleTypes = types.ModuleTypes;
  static ModuleTypesName = types.ModuleTypesName;
  static CertificateContextTypes = types.CertificateContextTypes;
  static States = types.States;
  static Status = types.Status;
  static ArtefactsStatus = types.ArtefactsStatus;
  static ModuleEnrollmentTypes = types.ModuleEnrollmentTypes;
  static EnrollmentTypes = types.EnrollmentTypes;
  static ParticipantMode = types.ParticipantMode;
  static ModuleEnrollmentErrorCode = types.ModuleEnrollmentErrorCode;
  static PosterImages = types.PosterImages;

  static getModuleTypesAndNames = getModuleTypesAndNames;
  static mapModuleTypeToModuleName = mapModuleTypeToModuleName;
  static getModuleTextByType = getModuleTextByType;
  static getModuleTypeText = getModuleTypeText;
  static getModuleBackgroundColorByType = getModuleBackgroundColorByType;
  static getTabRouteName = getTabRouteName;
  static getClassroomModuleActivityMappedTypeName = getClassroomModuleActivityMappedTypeName;

  static isMandatoryActivitiesCompleted = isMandatoryActivitiesCompleted;
  static isThisTheLastActivityToComplete = isThisTheLastActivityToComplete;

  static checkForPreEnrollCriteria = checkForPreEnrollCriteria;
  static checkForApproval = checkForApproval;
  static getModuleApprovalStatus = getModuleApprovalStatus;
  static onEnroll = onEnroll;
  static mayEnroll = mayEnroll;
  static directEnroll = directEnroll;
  static getReporteeEnrollToModuleUrl = getReporteeEnrollToModuleUrl;
  static onUnEnrollModule = onUnEnrollModule;
  static showUnEnrollModuleAlert = showUnEnrollModuleAlert;
  static doesThisClassroomModuleBatchHasAnyConflicts = doesThisClassroomModuleBatchHasAnyConflicts;
  static showClassroomModulesConflictAlert = showClassroomModulesConflictAlert;
  static showModuleNotCompatibleAlert = showModuleNotCompatibleAlert;
  static getSharableLink = getSharableLink;

  static completedActivitiesCount({ activityCount, completionPercentage }: ModuleRecord): number {
    return Math.round(((activityCount || 0) * (completionPercentage || 0)) / 100);
  }

  /** The session runs on another provider than the platform's own. */
  isExternalProvider: boolean;

  constructor(record?: ModuleRecord | null) {
    super(record ?? {});
    this.isExternalProvider = record?.isExternalProvider ?? this.getIsExternalProvider();
    this.initialize();
  }

  initialize() {
    Object.assign(this, presentMembers(this.getMetaInformation(), SETTINGS_ON_MODULE));
    if (this.moduleId > 0) this.setHostedModuleInfo();
  }
  /** Marks modules of partners whose courses run inside the app. */
  setHostedModuleInfo() {
    const providers = readList(AppHelper.getMoocProviders());
    const provider = providers.find((entry) => entry?.partnerId === this.moocPartnerId);
    const partner = readRecord(provider?.partnerMeta);
    if (partner.isHostedModule === true) this.hostedModuleInfo = partner;
  }

  getMetaInformationObject() {
    return this.getMetaInformation();
  }
  /** Stores the details of a live session in the module's settings. */
  setMetaInformation(details: Record<string, any>) {
    const { sessionDuration, learnerCount } = details;
    const { sessionPresenterId, sessionPresenterUserName, sessionPresenterName } = details;
    this.metaInformation = JSON.stringify({
      scheduledDate: readDate(details.scheduledDate),
      sessionDuration,
      learnerCount,
      sessionPresenterId,
      sessionPresenterUserName,
      sessionPresenterName,
    });
  }
  setModuleId(moduleId: number) {
    this.moduleId = moduleId;
  }
  setMetaInfo(metaInformation: string) {
    this.metaInformation = metaInformation;
  }
  setLessonId(lessonId: number) {
    this.lessonId = lessonId;
  }
  consumeCreateMethodResult(result: any) {
    if (this.isSelfPaced() || this.isClassRoomModule()) this.moduleId = result;
    else if (this.isLiveModule()) {
      const { metaInformation, moduleId, lessonId } = result;
      Object.assign(this, { metaInformation, moduleId, lessonId });
    }
  }

  isSelfPaced() {
    return this.moduleType === ModuleTypes.SELFPACED;
  }
  isLiveModule() {
    return this.moduleType === ModuleTypes.LIVE;
  }
  isClassRoomModule() {
    return this.moduleType === ModuleTypes.CLASSROOM;
  }
  isMOOCModule() {
    return this.moduleType === ModuleTypes.MOOC;
  }
  isOjtModule() {
    return this.moduleType === ModuleTypes.OJT;
  }
  /** For a live module: the session has not taken place yet. */
  isDraft() {
    return this.moduleState === States.DRAFT;
  }
  isVersionEnabled() {
    return this.versionNumber > 0;
  }
  getModuleTypeName() {
    return getModuleTypeText(this);
  }

  getIsExternalProvider(): boolean {
    const { moduleCourseType } = this.getMetaInformation();
    const own: number[] = [Partners.KORVAL, Partners.KORVAL_LIVE_V2];
    return moduleCourseType > 0 && !own.includes(moduleCourseType);
  }
  isMSTeams() {
    const teams: unknown[] = [Partners.MS_TEAMS, Partners.MS_TEAMS_D];
    return teams.includes(this.moduleCourseType);
  }
  getMOOCPartnerIdLogo(partnerId: number): string | undefined {
    const name = PARTNERS_WITH_LOGO.find((partner) => Partners[partner] === partnerId);
    return name && PartnerLogos[name];
  }
  getSelfPacedModuleImage({ moduleTypeImageUrl }: Pick<ModuleFields, 'moduleTypeImageUrl'> = this): string {
    return moduleTypeImageUrl ?? '';
  }

  isSessionRecordingAvailable() {
    return this.isRecordingAvailable && !this.isMSTeams();
  }
  /** True after a session, while its provider still reports who was there. */
  isSyncingInProgress() {
    return this.getMetaInformation().isSyncingInProgress === true;
  }
  isSessionWithInScheduledDuration() {
    const { scheduledDate, sessionDuration } = this.getMetaInformation();
    const start = readDate(scheduledDate)?.getTime();
    if (start === undefined) return false;
    return start <= Date.now() && Date.now() < start + (Number(sessionDuration) || 0) * 60_000;
  }

  isThisModuleMobileCompatible() {
    const tags = readList(this.discoverabilityData.moduleTags);
    return !tags.some((tag) => tag?.tagName === COMPUTER_ONLY_TAG);
  }
  /** Locked for good, as its due date has passed before it was completed. */
  isModuleExpired() {
    const dueDate = readDate(this.moduleDueDate);
    if (!dueDate || this.isComplete || this.getMetaInformation().isDueLockNeeded !== true) return false;
    return dueDate.getTime() < Date.now();
  }
  isNotAllowedToOpenModule() {
    return this.isAccessible === false || this.isModuleExpired();
  }

  isUserSelfEnrolledToModule() {
    return readRecord(this.audienceMeta).enrollmentType === types.ModuleEnrollmentTypes.SELF;
  }
  isUserSelfEnrolledToBatch(batchId: number) {
    return isSelfEnrolledToBatch(this, batchId);
  }
  isUserPresentInModule() {
    return isUserPresent(this);
  }
  isUnenrollRestrictedFromBatch() {
    return isUnenrollRestricted(this);
  }
  canShowUnenroll() {
    return this.isUserSelfEnrolledToModule() && !this.isUnenrollRestrictedFromBatch();
  }
  isClassRoomModuleCompleted({ batchInfo }: Pick<ModuleRecord, 'batchInfo'> = this) {
    return batchInfo?.batchStatus === States.COMPLETED;
  }
  isSurveyTaken() {
    const inBatch = this.batchInfo && getBatchAudienceMeta(this.audienceMeta, this.batchInfo.batchId);
    return Boolean((inBatch ?? readRecord(this.audienceMeta)).webhookResponse);
  }

  get isFree() {
    return !(Number(this.modulePrice) > 0);
  }

  /** The module's price, or another amount in the wallet's currency. */
  getModulePriceText(walletConfig: Record<string, any> | null | undefined, amount?: number) {
    if (amount === undefined) {
      if (this.isFree) return CurrentLanguage.Language.common.freeText;
      amount = this.modulePrice;
    }
    const price = Number((Number(amount) || 0).toFixed(2));
    return `${price} ${readText(walletConfig?.currencyConfiguration?.currencyName)}`.trim();
  }

  getAssociatedSkills(): { skillName: string | null; skillsCount: number } {
    const [first, ...others] = this.allSkills;
    return { skillName: first ? first.skillName : this.skillName, skillsCount: others.length };
  }
  getAvailablePublicAttributes(values?: ModuleAttribute[] | null): ModuleAttribute[] {
    return readRecords(values).filter(
      ({ attributeMeta, attributeValue }) =>
        !this.isAttributePrivate(attributeMeta) && Boolean(String(attributeValue ?? '').trim()),
    );
  }
  isAttributePrivate(attributeMeta: unknown) {
    return readRecord(attributeMeta).isPrivate === true;
  }

  getPreRequisiteModuleIds(): number[] {
    return this.preRequisiteModules.map(({ moduleId }) => moduleId);
  }
  getPreRequisiteModuleNames(): string[] {
    return this.preRequisiteModules.map(({ name }) => name ?? '');
  }
  getPreRequisitesOfModule(module: PreRequisiteModule = this): PreRequisiteModule[] {
    return readList(module.preRequisiteModules);
  }
  hasAsPreRequisite(module: { moduleId: number }, isDirectOnly = false): boolean {
    const seen = new Set<unknown>();
    const isAmong = (modules: PreRequisiteModule[]): boolean =>
      modules.some((entry) => {
        if (entry.moduleId === module.moduleId) return true;
        if (isDirectOnly || seen.has(entry.moduleId)) return false;
        seen.add(entry.moduleId);
        return isAmong(this.getPreRequisitesOfModule(entry));
      });
    return isAmong(this.preRequisiteModules);
  }

  private themeVideoUrl(fileName: string) {
    const platform = PlatformHelper.isiOS() ? '/ios' : '';
    return `${ApplicationSettingsHelper.getThemeBaseUrl}${platform}/${this.selectedTheme}/${fileName}`;
  }
  getActivityCompletionUrl(position: number) {
    return this.themeVideoUrl(`${(position % 5) + 1}.mp4`);
  }
  getModuleCompletionUrl() {
    return this.themeVideoUrl('completion.mp4');
  }
  getLaunchVideoUrl() {
    return this.themeVideoUrl('launch.mp4');
  }

  protected orderingDate(dueDate: string): Date | null {
    if (this.isSelfPaced()) return this.isDraft() ? null : readDate(dueDate);
    if (!this.isLiveModule()) return null;
    return readDate(this.isDraft() ? this.getMetaInformation().scheduledDate : this.publishDate);
  }
  get dateMomentForOrdering() {
    return this.orderingDate(this.moduleDueDate);
  }

  set shareUrl(link: string) {
    this.sharableLink = link;
  }
  get shareModuleData(): ShareData {
    return {
      postContent: fillTerms(CurrentLanguage.Language.share.shareModule),
      metaData: {
        actionContext: BuzzPostActionContextTypes.MODULE,
        contextId: this.moduleId,
        actionUrl: this.sharableLink,
        contextMeta: {
          moduleType: this.moduleType,
          title: this.name,
          description: this.description,
          thumbnail: this.moduleImageUrl,
        },
      },
    };
  }
}

import { AppHelper } from '../core/AppHelper';
import { DateFormatHelper } from '../core/dates/DateFormatHelper';
import { dayjs } from '../core/dates/dayjs';
import { fireRefreshEvents } from '../core/events/refreshEvents';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { fillTerms } from '../core/languages/fillTerms';
import { parseJson } from '../core/lib/parseJson';
import { isRecord, readNumber, readNumeric, readRecord, readRecords } from '../core/lib/readValues';
import { urlPart } from '../core/lib/urlPart';
import type { Navigation } from '../core/Navigation';
import { showSnackbar } from '../core/notices';
import { MethodTypes } from '../core/requests/AjaxCaller';
import { getJson, requestText } from '../core/requests/request';
import { isRefusedReply } from '../core/requests/throwIfRefused';
import { showFailureBriefly } from '../core/showFailure';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { ModuleBatch } from '../models/classroom/ModuleBatch';
import { mayEnroll } from '../models/module/enrolment';
import { Module } from '../models/module/Module';
import { readDate } from '../models/readDate';
import { RouteNames } from '../shell/RouteNames';
import { AppAlert } from '../ui/dialogs/AppAlert';
import { Snackbar } from '../ui/dialogs/Snackbar';
// biome-ignore lint/suspicious/noImportCycles: a journey consists of modules, and loading a module's journeys builds them
import { Journey, type JourneyRecord } from './Journey';
import { EnrollmentType, ModuleStatus } from './journeyTypes';
import { markCourseAsBegun } from './markCourseAsBegun';

interface ScheduleEntry {
  batchId: number;
  scheduledDate: Date;
}

interface AssignOptions {
  moduleData: JourneyModule;
  navigation: Navigation;
  onEnrollSuccess: () => void;
  /** One of `Journey.enrollmentType`. */
  journeyEnrollmentType?: number;
}

const ENROLLMENT_URL = 'api/module/pushModulesToLearner';

const readSettings = (text: unknown): Record<string, any> | '' => {
  const settings = isRecord(text) ? text : parseJson(text);
  return isRecord(settings) ? settings : '';
};

const inOrder = (record: JourneyRecord): JourneyRecord => ({
  ...record,
  moduleCollection: readRecords(record.moduleCollection)
    .filter(({ orderNo }) => readNumeric(orderNo) !== 0)
    .sort((first, second) => first.orderNo - second.orderNo),
});

/** A module or on-the-job training in a standard journey. */
export class JourneyModule extends Module {
  static ModuleStatus = ModuleStatus;

  journeyModuleKey: number;
  sequenceNumber: number;
  /** Dates of the classroom batch, or of the month that the module is planned for. */
  moduleStartDate: Date | null;
  moduleEndDate: Date | null;
  batchIdForClassroom: number | null;
  metaData: Record<string, any> | '';
  isAssigned: boolean | undefined;
  isCostApproved = false;
  isSelected = true;
  scheduleDateCollection: ScheduleEntry[] = [];
  /** One of `JourneyModule.ModuleStatus`. */
  learnerStatus: number;
  dateLessBatchPresent = false;
  order: number;
  moduleCompletionDate: Date | null;
  moduleCompletionDueDate: Date | null;
  batchStatus: number;
  /** One of `ModuleBatch.ParticipantAttendanceStatus`. */
  participantBatchStatus: number;
  isLiveAttended: boolean;
  moduleMeta: Record<string, any> | '';
  batchMeta: Record<string, any> | '';
  /** For a partner's course: 0 until the learner opens it. */
  currUserCompletion: number;
  imageUrl: string | undefined;
  completedOn: string | null | undefined;
  launchDay: number | string | undefined;
  enrolledOn: string | null | undefined;
  learningItemType: number | undefined;
  // Only on-the-job trainings have the next three fields.
  isCompleted: boolean | undefined;
  isEnrolled: boolean | undefined;
  mentorId: number | undefined;

  constructor(given?: Record<string, any> | null) {
    const record = given ?? {};
    const moduleId = record.id || 0;
    super({ ...record, moduleId, moduleImageUrl: record.imageUrl });
    this.moduleId = moduleId;
    this.journeyModuleKey = readNumber(record.journeyModuleKey, 0);
    this.sequenceNumber = record.sequenceNumber || 0;
    this.moduleStartDate = readDate(record.batchStartDate);
    this.moduleEndDate = readDate(record.batchEndDate);
    this.batchIdForClassroom = record.batchIdForClassroom || null;
    this.metaData = readSettings(record.metaData);
    this.isAssigned = record.isAssigned;
    this.learnerStatus = readNumber(record.learnerStatus, 0) || ModuleStatus.NOT_STARTED;
    this.order = readNumber(record.order, 0);
    this.moduleCompletionDate = readDate(record.completedOn);
    this.moduleCompletionDueDate = readDate(record.dueDate);
    this.batchStatus = readNumber(record.batchStatus, 0) || Module.States.DRAFT;
    this.participantBatchStatus =
      readNumeric(record.participantBatchStatus) ?? ModuleBatch.ParticipantAttendanceStatus.ABSENT;
    this.isLiveAttended = record.isLiveAttended || false;
    this.moduleMeta = readSettings(record.metaInformation);
    this.batchMeta = readSettings(record.batchMeta);
    this.currUserCompletion = readNumber(record.currUserCompletion, 0);
    this.imageUrl = record.imageUrl;
    this.isComplete = record.isComplete;
    this.completionPercentage = readNumeric(record.completionPercentage);
    this.completedOn = record.completedOn;
    this.launchDay = record.launchDay;
    this.estimatedTime = readNumeric(record.estimatedTime);
    this.enrolledOn = record.enrolledOn;
    this.learningItemType = readNumeric(record.learningItemType);
    this.isCompleted = record.isCompleted;
    this.isEnrolled = record.isEnrolled;
    this.mentorId = record.mentorId;
    this.evaluationId = record.evaluationId;
    this.evaluationRunId = record.evaluationRunId;
    this.init();
  }

  init() {
    this.order = readRecord(this.metaData).order || this.order;
  }

  setSequenceNumber(sequenceNumber: number) {
    this.sequenceNumber = sequenceNumber;
  }
  setJourneyModuleKey(journeyModuleKey: number) {
    this.journeyModuleKey = journeyModuleKey;
  }
  setContainDatelessBatch(isPresent: boolean) {
    this.dateLessBatchPresent = isPresent;
  }
  isDatelessBatchPresent() {
    return this.dateLessBatchPresent;
  }
  setTargetMonth(month: Date) {
    this.moduleStartDate = dayjs(month).date(2).toDate();
    this.moduleEndDate = dayjs(month).endOf('month').toDate();
  }
  isTargetMonthSet() {
    return this.moduleStartDate !== null;
  }
  getModuleTypeIcon(): string | undefined {
    return Module.getModuleTypesAndNames().find(({ moduleType }) => moduleType === this.moduleType)?.typeIcon;
  }
  removeMonthInfo() {
    this.moduleStartDate = null;
    this.moduleEndDate = null;
    this.setSelectedBatchId(0);
  }
  setScheduleDetails(entry: ScheduleEntry) {
    if (this.scheduleDateCollection.some(({ batchId }) => batchId === entry.batchId)) return;
    this.scheduleDateCollection = [...this.scheduleDateCollection, entry];
  }
  clearScheduleDetails() {
    this.scheduleDateCollection = [];
  }
  getBatchesForMonth(date: Date): ScheduleEntry[] {
    const month = dayjs(date);
    return this.scheduleDateCollection.filter(
      ({ scheduledDate }) =>
        month.startOf('month').isBefore(scheduledDate) && month.endOf('month').isAfter(scheduledDate),
    );
  }
  setSelectedBatchId(batchId: number) {
    this.metaData = { ...(this.metaData || {}), batchId };
  }
  setModuleOrder(order: number) {
    this.order = order;
    this.metaData = { ...(this.metaData || {}), order };
  }
  getModuleOrder() {
    return this.order;
  }

  isNotStarted() {
    return this.learnerStatus === ModuleStatus.NOT_STARTED;
  }
  isInProgress() {
    return this.learnerStatus === ModuleStatus.IN_PROGRESS;
  }
  isLearnerStatusCompleted() {
    return this.learnerStatus === ModuleStatus.COMPLETED;
  }
  isLearnerAssignedToModule() {
    return this.isAssigned;
  }
  setManagerCostApproval() {
    this.isCostApproved = true;
  }
  setManagerCostRejection() {
    this.isCostApproved = false;
  }
  getManagerCostApprovalStatus() {
    return this.isCostApproved;
  }
  setSelectedStatus(isSelected: boolean) {
    this.isSelected = isSelected;
  }
  isJourneyModuleSelected() {
    return this.isSelected;
  }
  getModuleEnrollmentURL() {
    return ENROLLMENT_URL;
  }

  /** The text below the module's name in the timeline: its batch, session, due date or duration. */
  getJourneyModuleStatusText(
    isStandardJourney = false,
    isDripJourney = false,
  ): { moduleStatus: string; showTimeIcon: boolean } {
    if (this.isClassRoomModule()) return this.getBatchText();
    const moduleStatus = this.isSelfPaced()
      ? this.getDueText(isStandardJourney, isDripJourney)
      : this.isLiveModule()
        ? this.getSessionText()
        : '';
    return { moduleStatus, showTimeIcon: true };
  }
  private getBatchText() {
    const { journey } = CurrentLanguage.Language;
    if (!this.batchMeta) return { moduleStatus: '', showTimeIcon: false };
    if (this.batchMeta.isNominationBatch) return { moduleStatus: journey.nominatedText, showTimeIcon: false };
    const isAbsent = this.participantBatchStatus === ModuleBatch.ParticipantAttendanceStatus.ABSENT;
    const text =
      this.batchStatus !== Module.States.COMPLETED
        ? journey.journeyModuleScheduledText
        : isAbsent
          ? journey.journeyModuleAbsentText
          : journey.journeyModuleAttendedText;
    // Some batches have no dates yet.
    if (!this.moduleStartDate || !this.moduleEndDate) return { moduleStatus: '', showTimeIcon: false };
    const dates = {
      startDate: DateFormatHelper.formatDate(this.moduleStartDate, 'D MMM'),
      endDate: DateFormatHelper.formatDate(this.moduleEndDate, 'D MMM,YYYY'),
    };
    return { moduleStatus: fillTerms(text, dates), showTimeIcon: true };
  }
  private getDueText(isStandardJourney: boolean, isDripJourney: boolean): string {
    const { journey } = CurrentLanguage.Language;
    const duration = DateFormatHelper.formatSecondsToText((this.estimatedTime ?? 0) * 60).trim();
    const durationText = this.estimatedTime ? fillTerms(journey.durationText, { duration }) : '';
    if (isDripJourney && durationText) return durationText;
    const isDone = this.isComplete && this.completionPercentage === 100;
    if (this.moduleCompletionDueDate && !isDone) {
      const dueDate = DateFormatHelper.formatDate(this.moduleCompletionDueDate, 'D MMM, YYYY');
      return fillTerms(journey.journeyModuleDueDateText, { dueDate });
    }
    return !this.isComplete && isStandardJourney && this.enrolledOn === null ? durationText : '';
  }
  private getSessionText(): string {
    const { journey } = CurrentLanguage.Language;
    if (!this.isDraft()) return journey.viewRecording;
    const date = readDate(readRecord(this.moduleMeta).scheduledDate);
    if (!date) return '';
    const moduleStatusForLive = DateFormatHelper.formatDate(date, 'D MMM, YYYY');
    return fillTerms(journey.scheduledForText, { moduleStatusForLive });
  }

  checkAndSetProgressForMOOCModule(): Promise<true | undefined> {
    return markCourseAsBegun(this);
  }

  static async fetchJourneyOperation({ journeyId }: { journeyId: number }) {
    const path = `api/myJourney/getJourney/${urlPart(journeyId)}/0?forSuperAdmin=false&isLearner=true`;
    const record = await getJson<JourneyRecord | null>(AppHelper.getApiUrl(path));
    return { journeyObject: new Journey(inOrder(record ?? {})) };
  }

  static async fetchJourneysDetailForLearner({ journeyId }: { journeyId: number }) {
    const records = await getJson(AppHelper.getApiUrl('api/myJourney/getJourneysDetailForLearner'));
    const record = readRecords(records).find((one) => one.journeyId === journeyId);
    return { journeyObject: new Journey(record && inOrder(record)) };
  }

  /** Puts a module of the journey on the learner's own list. For a classroom, the learner chooses a batch first. */
  static async assignModuleToTheUser(options: AssignOptions): Promise<void> {
    const { moduleData, navigation, onEnrollSuccess, journeyEnrollmentType } = options;
    const { moduleId } = moduleData;
    if (moduleData.isClassRoomModule()) {
      navigation.navigate(RouteNames.MODULE_DETAILS_VIEW, {
        moduleData: { moduleId },
        isJourneyMode: true,
        isFromNotification: true,
        journeyEnrollmentType,
      });
      return;
    }
    // Modules of a journey that somebody else assigned to the learner need no further approval.
    const isOwnChoice = journeyEnrollmentType === EnrollmentType.SELF_ENROLLABLE;
    if (isOwnChoice && !(await mayEnroll(moduleData))) return;
    const { common, explore, journey } = CurrentLanguage.Language;
    showSnackbar({
      text: journey.enrollingInText,
      backgroundColor: CurrentTheme.Theme.SUCCESS,
      action: { text: common.dismissText, textColor: CurrentTheme.Theme.WHITE },
    });
    let reply: unknown;
    try {
      const body = {
        moduleId,
        userIds: [AppHelper.getAppUser().userId],
        isJourneyMode: true,
        assignUserToSkillIfNotMapped: true,
        enrollmentType: journeyEnrollmentType,
        ...(moduleData.isLiveModule() && { logoIdentifier: '' }),
      };
      reply = parseJson(
        await requestText({
          serviceUrl: AppHelper.getApiUrl(moduleData.getModuleEnrollmentURL()),
          callType: MethodTypes.POST,
          parameterString: JSON.stringify(body),
        }),
      );
    } catch {
      // The learner may have the module anyway: from another device, or because only the reply got lost.
      fireRefreshEvents('enrolled');
      showFailureBriefly(explore.alert.enrollmentErrorMessage1);
      return;
    }
    Snackbar.withdraw(journey.enrollingInText);
    if (isRefusedReply(reply)) {
      AppAlert.show({
        title: common.noPermissionText,
        message: fillTerms(journey.doNotHavePermissionForEnrollText),
      });
    } else onEnrollSuccess();
  }
}

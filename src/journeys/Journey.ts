import { AppHelper } from '../core/AppHelper';
import { dayjs } from '../core/dates/dayjs';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { parseJson } from '../core/lib/parseJson';
import { isRecord, readList, readNumber, readNumeric, readRecords } from '../core/lib/readValues';
import { CertificateContextTypes } from '../models/module/moduleTypes';
import { presentMembers } from '../models/presentMembers';
import { readDate } from '../models/readDate';
// biome-ignore lint/suspicious/noImportCycles: a journey consists of modules, and loading a module's journeys builds them
import { JourneyModule } from './JourneyModule';
import * as types from './journeyTypes';

const { AssignmentFlows, AssignmentTypes, CompletionStatus, ModuleStatus, Status, Types } = types;

/** Settings in `journeyMetaData` that overwrite the journey's field of the same name. */
const SETTINGS = [
  'isIdap',
  'isPushedJourney',
  'assignmentType',
  'assignmentFlow',
  'surveyId',
  'syncedToEvaluations',
  'isCertificateAvailable',
  'selectedCertificateDesign',
];

const statusTexts: Record<number, string | undefined> = {
  [Status.DRAFT]: 'DRAFT',
  [Status.SUBMITTED]: 'AWAITING APPROVAL',
  [Status.APPROVED]: 'APPROVED',
  [Status.REJECTED]: 'NOT APPROVED',
  [Status.STARTED]: 'STARTED',
  [Status.COMPLETED]: 'COMPLETED',
  [Status.RESUBMITTED]: 'RESUBMITTED',
  [Status.REOPENED]: 'REOPENED',
};

interface Comment {
  isLearner?: boolean;
  comments?: string;
}

/** A journey as the server sends it: any field may be missing. */
export type JourneyRecord = Record<string, any>;

const progressOf = (record: JourneyRecord): number => {
  const completedPercentage = readNumber(record.completedPercentage, 0);
  if (completedPercentage > 0 && completedPercentage < 100) return CompletionStatus.IN_PROGRESS;
  if (completedPercentage === 100) return CompletionStatus.COMPLETED;
  return readNumber(record.journeyStatus, 0) || CompletionStatus.NOT_STARTED;
};

const isBegun = (item: Record<string, any>): boolean =>
  item.completionPercentage > 0 || item.percentageCompletion > 0 || Boolean(item.userCompletion);

/** One learning path of the learner. The scorecard's web app gets the whole object, fields in this order. */
export class Journey {
  static Status = types.Status;
  static CompletionStatus = types.CompletionStatus;
  static AssignmentTypes = types.AssignmentTypes;
  static AssignmentFlows = types.AssignmentFlows;
  static Types = types.Types;
  static enrollmentType = types.EnrollmentType;
  static LearningItemType = types.LearningItemType;
  static EvaluationCompletionStatus = types.EvaluationCompletionStatus;
  static FilterOptions = types.FilterOptions;
  static FilterValues = types.FilterValues;

  journeyId: number;
  name: string;
  description: string;
  /** One of `Journey.Status`. */
  status: number;
  durationMonth: number;
  /** Days */
  duration: number;
  /** The newest first. */
  managerComments: Comment[];
  evaluationId: number | undefined;
  evaluationRunId: number | undefined;
  journeyElements: JourneyModule[];
  /** One of `Journey.CompletionStatus`. */
  journeyStatus: number;
  enrollmentType: number | undefined;
  moduleCount: number;
  mobileJourneyStatus: number;
  learnerName: string;
  anticipatedStartDate: Date;
  /** JSON text of the journey's settings. */
  journeyMetaData: string | null;
  isIdap: boolean;
  isPushedJourney: boolean;
  assignmentType: number;
  assignmentFlow: number;
  journeyType: number;
  userSurveyUrl: string;
  /** JSON text of the learner's own data in the journey, such as their evaluation runs. */
  journeyUserMetaData: string;
  syncedToEvaluations: unknown;
  selectedCertificateDesign: number;
  isCertificateAvailable: boolean | null;
  currentUserCompletion: number;
  journeyUserMeta: string | null;
  completedPercentage: number;
  publishedOn: string | null;
  learningItems: Record<string, any>[];
  modules: Record<string, any>[];
  artifacts: Record<string, any>[];
  evaluations: Record<string, any>[];
  targetLearningHours: number;
  isJourneyCompletion: boolean;
  scorecardId: number;
  scorecardMetaData: string;
  points: number;
  surveyId: number | string | null | undefined;

  constructor(given?: JourneyRecord | null) {
    const record = given ?? {};
    this.journeyId = record.journeyId || 0;
    this.name = record.journeyName || '';
    this.description = record.journeyDescription || '';
    this.status = readNumber(record.status, 0) || Status.DRAFT;
    this.durationMonth = readNumber(record.journeyMonth, 0) || 1;
    this.duration = readNumber(record.durationDays, 0) || readNumber(record.journeyDays, 0) || 1;
    this.managerComments = [...readList<Comment>(record.managerComments)].reverse();
    this.evaluationId = record.evaluationId || undefined;
    this.evaluationRunId = record.evaluationRunId || undefined;
    this.journeyElements = this.initModules(readRecords(record.moduleCollection));
    this.journeyStatus = progressOf(record);
    this.enrollmentType = readNumeric(record.enrollmentType) ?? undefined;
    this.moduleCount = readNumber(record.moduleCount, 0);
    this.mobileJourneyStatus = this.initMobileJourneyStatus();
    this.learnerName = record.learnerName || '';
    this.anticipatedStartDate = readDate(record.anticipatedStartDate) ?? new Date();
    this.journeyMetaData = record.journeyMetaData || record.journeyMetadata || null;
    this.isIdap = record.isIdap || false;
    this.isPushedJourney = record.isPushedJourney || false;
    this.assignmentType = readNumber(record.assignmentType, 0) || AssignmentTypes.ALL_AT_ONCE;
    this.assignmentFlow = readNumber(record.assignmentFlow, 0);
    this.journeyType = readNumber(record.journeyType, 0) || Types.STANDARD;
    this.userSurveyUrl = record.userSurveyUrl || '';
    this.journeyUserMetaData = record.journeyUserMetaData || record.journeyUserMeta || '';
    this.syncedToEvaluations = record.syncedToEvaluations || undefined;
    this.selectedCertificateDesign = readNumber(record.selectedCertificateDesign, 0);
    this.isCertificateAvailable =
      Object.hasOwn(record, 'isCertificateAvailable') && record.isCertificateAvailable !== false;
    this.currentUserCompletion = readNumber(record.currentUserCompletion, 0);
    this.journeyUserMeta = record.journeyUserMeta || null;
    this.completedPercentage = readNumber(record.completedPercentage, 0);
    this.publishedOn = record.publishedOn || null;
    this.learningItems = readRecords(record.learningItems);
    this.modules = readRecords(record.modules);
    this.artifacts = readRecords(record.artifacts);
    this.evaluations = readRecords(record.evaluations);
    this.targetLearningHours = readNumber(record.targetLearningHours, 0);
    this.isJourneyCompletion = this.learningItems.length === 0 && this.targetLearningHours === 0;
    this.scorecardId = record.scorecardId || 0;
    this.scorecardMetaData = record.scorecardMetaData || '';
    this.points = readNumber(record.points, 0);
    this.init();
  }

  init() {
    const settings = parseJson(this.journeyMetaData);
    if (isRecord(settings)) Object.assign(this, presentMembers(settings, SETTINGS));
    else if (settings == null) this.isIdap = true;
  }

  isNew() {
    return this.journeyId === 0;
  }
  setJourneyId(journeyId: number) {
    this.journeyId = journeyId;
  }
  setName(name: string) {
    this.name = name;
  }
  getName() {
    return this.name;
  }
  setDescription(description: string) {
    this.description = description;
  }
  getDescription() {
    return this.description;
  }
  getDurationMonths() {
    return this.durationMonth;
  }
  setDurationMonths(months: number) {
    this.durationMonth = months;
  }
  getMobileJourneyStatus() {
    return this.mobileJourneyStatus;
  }

  initMobileJourneyStatus(elements: Pick<JourneyModule, 'learnerStatus'>[] = this.journeyElements): number {
    if (this.journeyElements.length === 0) return ModuleStatus.NOT_STARTED;
    const areAll = (status: number) => elements.every(({ learnerStatus }) => learnerStatus === status);
    if (areAll(ModuleStatus.COMPLETED)) return ModuleStatus.COMPLETED;
    return areAll(ModuleStatus.NOT_STARTED) ? ModuleStatus.NOT_STARTED : ModuleStatus.IN_PROGRESS;
  }
  initModules(records: Record<string, any>[]): JourneyModule[] {
    return records.map((record) => new JourneyModule(record));
  }
  initManagerComments(comments?: Comment[] | null) {
    if (comments) this.managerComments = [...comments].reverse();
  }
  getLearnerMessageForResubmission(): string {
    return this.managerComments.find(({ isLearner }) => isLearner)?.comments ?? '';
  }

  // Planning: what is in the journey, and in which month.

  getElementIds() {
    return this.journeyElements.map(({ moduleId }) => moduleId);
  }
  /** Adds a module, or removes it if the journey has it already and it isn't assigned to the learner yet. */
  updateJourneyElements(record: Record<string, any>) {
    const found = this.getModuleById(record.moduleId);
    if (!found) {
      const sequenceNumber = this.journeyElements.length + 1;
      const added = new JourneyModule({ ...record, id: record.id || record.moduleId, sequenceNumber });
      this.journeyElements = [...this.journeyElements, added];
    } else if (!found.isLearnerAssignedToModule()) {
      this.journeyElements = this.journeyElements.filter((element) => element !== found);
    }
  }
  getElementsForMonth(date: Date): JourneyModule[] {
    const month = dayjs(date);
    return this.journeyElements.filter(
      ({ moduleStartDate }) =>
        moduleStartDate &&
        moduleStartDate > month.startOf('month').toDate() &&
        month.endOf('month').isAfter(moduleStartDate),
    );
  }
  getModuleById(moduleId: number): JourneyModule | undefined {
    return this.journeyElements.find((element) => element.moduleId === moduleId);
  }
  setJourneyAnticipatedMonth(date: Date) {
    this.anticipatedStartDate = date;
  }
  getJourneyAnticipatedMonth() {
    return this.anticipatedStartDate;
  }
  isModuleTargetMonthInsideJourney(date: Date): boolean {
    const start = dayjs(this.anticipatedStartDate).startOf('month');
    // `isAfter` excludes the start itself: with 20 minutes added, midnight of the first day counts as inside.
    const target = dayjs(date).minute(20);
    return target.isAfter(start) && target.isBefore(start.add(this.durationMonth, 'month'));
  }

  // Approval

  onSubmittingApproval() {
    this.status = Status.SUBMITTED;
  }
  reopenApprovedJourney() {
    this.status = Status.REOPENED;
  }
  setJourneyStatus(status: number) {
    this.status = status;
  }
  canEditJourney(): boolean {
    return ([Status.DRAFT, Status.REOPENED, Status.REJECTED] as number[]).includes(this.status);
  }
  isJourneyApproved() {
    return this.status === Status.APPROVED;
  }
  isJourneyReopened() {
    return this.status === Status.REOPENED;
  }
  isJourneySubmittedForApproval() {
    return this.status === Status.SUBMITTED || this.status === Status.RESUBMITTED;
  }
  isJourneyReSubmitted() {
    return this.status === Status.RESUBMITTED;
  }
  isJourneyRejected() {
    return this.status === Status.REJECTED;
  }
  getStatusText(): string {
    return statusTexts[this.status] ?? '';
  }

  // The learner's progress, survey and certificate

  getJourneyCompletionStatus(): number {
    if (this.completedPercentage === 100) return CompletionStatus.COMPLETED;
    const hasBegun =
      this.journeyType === Types.ADAPTIVE
        ? this.completedPercentage > 0
        : [...this.modules, ...this.artifacts, ...this.evaluations].some(isBegun);
    return hasBegun ? CompletionStatus.IN_PROGRESS : CompletionStatus.NOT_STARTED;
  }
  isRigidJourney() {
    return this.assignmentFlow === AssignmentFlows.RIGID;
  }
  isFlexibleJourney() {
    return this.assignmentFlow === AssignmentFlows.FLEXIBLE;
  }
  toAssignModulesAsNeeded() {
    return this.assignmentType === AssignmentTypes.AS_I_LEARN;
  }
  toAssignModulesAtOnce() {
    return this.assignmentType === AssignmentTypes.ALL_AT_ONCE;
  }
  getJourneyAsNeededFlowText(): string | undefined {
    const { journey } = CurrentLanguage.Language;
    if (this.toAssignModulesAtOnce()) return journey.assignAllTogether;
    switch (this.assignmentFlow) {
      case AssignmentFlows.FLEXIBLE:
        return journey.flexibleText;
      case AssignmentFlows.RIGID:
        return journey.rigidText;
      case AssignmentFlows.DRIP:
        return journey.dripText;
      default:
        return undefined;
    }
  }
  /** Whether the learner is asked how the journey was. */
  canShowSurvey(
    completedPercentage: unknown,
    userData: string | null | undefined = this.journeyUserMetaData,
    evaluationId?: unknown,
    evaluationRunId?: unknown,
  ): boolean {
    if (completedPercentage !== 100) return false;
    if (evaluationId && evaluationRunId) return true;
    if (!this.surveyId) return false;
    const standing = parseJson(userData ?? this.journeyUserMetaData);
    if (!isRecord(standing)) return true;
    return standing.webhookResponse === '' || standing.webhookResponse === null;
  }
  canShowCertificate(): boolean {
    const designs = readRecords(AppHelper.getAppUser().getModuleCertificateConfiguration());
    return (
      this.isCertificateAvailable === true &&
      this.currentUserCompletion === 100 &&
      designs.some(
        ({ moduleType, preferredCertificateDesignIds }) =>
          moduleType === CertificateContextTypes.JOURNEY &&
          readList(preferredCertificateDesignIds).length > 0,
      )
    );
  }

  static getMobileJourneyStatusText(status: number): string {
    const { common } = CurrentLanguage.Language;
    switch (status) {
      case CompletionStatus.IN_PROGRESS:
        return common.inProgressText;
      case CompletionStatus.COMPLETED:
        return common.completedText;
      default:
        return common.notStartedText;
    }
  }
}

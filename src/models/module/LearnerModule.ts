import { isEmptyDate } from '../../core/dates/isEmptyDate';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { parseJson } from '../../core/lib/parseJson';
import { readNumber, readNumeric, readRecord, readRecords } from '../../core/lib/readValues';
import type { Navigation } from '../../core/Navigation';
import { showAlert } from '../../core/notices';
import { Utilities } from '../../core/utilities/Utilities';
import { dateText } from '../dateText';
import { readDate } from '../readDate';
import type { ServerRecord } from '../ServerRecord';
import { Module } from './Module';
import type { PreRequisiteModule, SentModuleFields } from './ModuleFields';
import { moduleScreens } from './moduleScreens';
import { LiveModuleAttendanceStatus } from './moduleTypes';

/** Why the server does not open a module. */
const accessabilityErrorCodes = {
  NOT_ENROLLED: 1,
  NOT_ACCESSIBLE: 2,
  PRE_REQUISITES_PENDING: 3,
  WAIT_LISTED_ENROLLMENT: 4,
  OVER_DUE_ERROR: 5,
} as const;

/** The state of an enrolment, as a screen shows it. */
const EnrollmentStatus = {
  NOT_ENROLLED: 1,
  ENROLLING_ON_SERVER: 2,
  COMPLETED: 3,
  ENROLLING_TO_NEW_SKILL: 4,
} as const;

interface PendingModule {
  moduleId: number;
  moduleType: number;
  name?: string;
}

export type LearnerModuleRecord = ServerRecord<
  LearnerModule,
  SentModuleFields & {
    completedOn: string | Date;
    providerMeta: string;
    /** One of `Module.ModuleEnrollmentTypes`. */
    enrollmentType: number;
  }
>;

/** What the server sends instead of a module that the learner cannot open. */
export interface AccessError {
  errorCode: number;
  moduleData?: LearnerModuleRecord;
  prerequisiteModules?: PendingModule[];
  dueDate?: string;
}

interface AccessErrorOptions {
  data: AccessError;
  navigation: Navigation;
  /** Opens the prerequisite that has to be completed first. */
  onPreRequisitePositive?: (
    moduleId: number | undefined,
    moduleType: number | undefined,
    isNew: true,
  ) => void;
}

/** A module as one learner sees it. */
export class LearnerModule extends Module {
  static LiveModuleAttendanceStatus = LiveModuleAttendanceStatus;
  static accessabilityErrorCodes = accessabilityErrorCodes;
  static EnrollmentStatus = EnrollmentStatus;

  /** The server's record of this module. */
  moduleData: Record<string, any>;
  completionDueDate: string;
  completedOn: Date | null;
  peersCount: number;
  peersAheadCount: number;
  entityType: any;
  /** The modules of the same list, among which prerequisites are looked up. */
  allLearnerModules: LearnerModule[] = [];
  activityIdToTrigger: number;
  liveModuleAttendanceStatus: number | null | undefined;
  /** The length of the session, as the attendance service reports it. */
  actualSessionDuration: number | undefined;
  canViewReplay: boolean;
  isLiveNow = false;
  isInWaitlist: boolean;
  providerMeta: Record<string, any> | null;
  moduleCompletionPoints: Record<string, number>;
  moocModuleId: number;
  isHostedModule: boolean;
  startedOn: string | null;
  programType: any;

  constructor(given?: LearnerModuleRecord | null) {
    const record: LearnerModuleRecord = given ?? {};
    super(record);
    this.moduleData = record;
    this.enrolledAlready = record.enrolledAlready !== false;
    this.completionDueDate = record.completionDueDate || '';
    this.completedOn = typeof record.completedOn === 'string' ? readDate(record.completedOn) : null;
    this.peersCount = readNumber(record.peersCount, 0);
    this.peersAheadCount = readNumber(record.peersAheadCount, 0);
    this.entityType = record.entityType;
    this.activityIdToTrigger = record.activityIdToTrigger || 0;
    this.liveModuleAttendanceStatus = readNumeric(record.liveModuleAttendanceStatus);
    this.canViewReplay = record.canViewReplay === true;
    this.isInWaitlist = record.isInWaitlist || false;
    this.providerMeta = parseJson(record.providerMeta) ?? null;
    this.moduleCompletionPoints = readRecord(record.moduleCompletionPoints);
    this.moocModuleId = record.moocModuleId || 0;
    this.isHostedModule = record.isHostedModule || false;
    this.startedOn = isEmptyDate(record.startedOn) ? null : record.startedOn!;
    this.programType = record.programType;
  }

  /** Sorts the modules so that each comes after its prerequisites. */
  static reorderModules(modules: LearnerModule[]): LearnerModule[] {
    const ordered: LearnerModule[] = [];
    const visited = new Set<LearnerModule>();
    const visit = (module: LearnerModule) => {
      if (visited.has(module)) return;
      visited.add(module);
      module.getPreRequisitesOfModule().forEach(visit);
      ordered.push(module);
    };
    modules.forEach(visit);
    return ordered;
  }

  /** Says why a module does not open, or opens its details when the learner isn't enrolled. */
  static handleErrorCode({
    data,
    navigation,
    onPreRequisitePositive = Utilities.emptyFn,
  }: AccessErrorOptions) {
    const { common, module, journey } = CurrentLanguage.Language;
    const goBack = () => navigation.goBack();
    switch (data.errorCode) {
      case accessabilityErrorCodes.NOT_ENROLLED: {
        const moduleData = new LearnerModule(data.moduleData);
        goBack();
        moduleScreens().navigateToModuleDetailsView({
          moduleData,
          navigationProps: navigation,
          key: String(moduleData.moduleId),
        });
        break;
      }
      case accessabilityErrorCodes.NOT_ACCESSIBLE:
        showAlert({
          title: common.noPermissionText,
          message: fillTerms(journey.doNotHavePermissionForEnrollText),
          buttons: [{ text: module.goBack, onPress: goBack }],
        });
        break;
      case accessabilityErrorCodes.PRE_REQUISITES_PENDING: {
        const [first] = readRecords(data.prerequisiteModules);
        const takeFirst = () => onPreRequisitePositive(first?.moduleId, first?.moduleType, true);
        showAlert({
          title: module.preRequisiteText,
          message: first?.name
            ? fillTerms(module.pendingPreRequisiteNameText, { moduleName: first.name })
            : fillTerms(module.pendingPreRequisiteText),
          buttons: [
            { text: common.takeNow, onPress: takeFirst },
            { text: common.notNow, style: 'cancel', onPress: goBack },
          ],
        });
        break;
      }
      case accessabilityErrorCodes.OVER_DUE_ERROR: {
        const dueDate = dateText(data.dueDate, 'Do MMMM, YY');
        const dueDateLT = dateText(data.dueDate, 'LT');
        showAlert({
          title: module.infoText,
          message: dueDate
            ? fillTerms(module.moduleLockedMessage, { dueDate, dueDateLT })
            : fillTerms(module.alert.moduleLocked),
          buttons: [{ text: common.okayText, onPress: goBack }],
        });
        break;
      }
      default:
    }
  }

  setLiveModuleAttendanceStatus(status: number) {
    this.liveModuleAttendanceStatus = status;
  }
  setActualSessionDuration(record: Record<string, any>) {
    this.actualSessionDuration = readNumeric(record.actualSessionDuration);
  }
  setAllLearnerModules(modules: LearnerModule[]) {
    this.allLearnerModules = modules;
  }
  setLiveNow(isLiveNow: boolean) {
    this.isLiveNow = isLiveNow;
  }
  getLaunchingActivityId() {
    return this.activityIdToTrigger;
  }
  override toString() {
    return JSON.stringify(this.moduleData);
  }

  isModuleCompleted() {
    if (this.isLiveModule()) return !this.isDraft() && !this.isLiveNow;
    return this.completionPercentage === 100 && this.isComplete === true;
  }
  isGoOneModule() {
    return this.providerMeta?.isGoOneModule === true;
  }
  getDateMomentForOrdering() {
    return this.orderingDate(this.completionDueDate);
  }

  override getPreRequisitesOfModule(module: PreRequisiteModule = this): LearnerModule[] {
    // A prerequisite has only an id and a name. The full module, from the same list, knows its own
    // prerequisites.
    const known =
      module === this ? this : this.allLearnerModules.find(({ moduleId }) => moduleId === module.moduleId);
    const ids = known?.getPreRequisiteModuleIds() ?? [];
    return this.allLearnerModules.filter(({ moduleId }) => ids.includes(moduleId));
  }
  canBegin(): boolean {
    if (this.allLearnerModules.length === 0) {
      throw new Error('Cannot assess canBegin(), without info about allLearnerModules.');
    }
    return this.getPreRequisitesOfModule().every((module) => module.isModuleCompleted());
  }
}

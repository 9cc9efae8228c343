import { AppHelper } from '../../../core/AppHelper';
import { parseJson } from '../../../core/lib/parseJson';
import { readList } from '../../../core/lib/readValues';
import { scormStart } from './scormStart';

type Usage = Record<string, any>;

interface InteractiveUsage {
  /** The signed-in learner's id and name, which replace those that the content sends. */
  userId: string;
  userName: string;
  isScrom: boolean;
  isAnimatedPpt: boolean;
  /** The data of earlier visits, each a JSON text, oldest first. */
  previousUsageAnalytics?: unknown[] | null;
  currentUsageAnalytics?: Usage;
}

// The names that SCORM 1.2 uses in flat data.
const LESSON_STATUS = 'cmi.core.lesson_status';
const STUDENT_ID = 'cmi.core.student_id';
const STUDENT_NAME = 'cmi.core.student_name';
const SCORE = 'cmi.core.score.raw';

const DONE: unknown[] = ['completed', 'passed'];

/** The newest structured record in the data of earlier visits; null if there is none. */
export const newestRecord = (visits: InteractiveUsage['previousUsageAnalytics']): Usage | null =>
  readList(visits)
    .map((visit) => parseJson<Usage>(visit))
    .findLast((record) => record?.cmi) ?? null;

/**
 * The data that packaged content sends during a visit. SCORM packages and animated presentations send a
 * structured record, from which the next visit continues. Other content sends flat data and starts from the
 * beginning each time.
 */
export class ActivityInteractiveUsageAnalyticsModel {
  readonly lastUsageAnalytics: Usage | null;
  currentUsageAnalytics: Usage;
  private readonly options: InteractiveUsage;

  constructor(options: InteractiveUsage) {
    this.options = options;
    this.lastUsageAnalytics = this.getLastUsageAnalytics(options.previousUsageAnalytics);
    this.currentUsageAnalytics = options.currentUsageAnalytics ?? this.getBaseUsageAnalyticsObject();
  }

  private get isStructured() {
    return this.options.isScrom || this.options.isAnimatedPpt;
  }

  getLastUsageAnalytics(visits: InteractiveUsage['previousUsageAnalytics']): Usage | null {
    return this.isStructured ? newestRecord(visits) : null;
  }

  getBaseUsageAnalyticsObject(): Usage {
    const { isScrom, isAnimatedPpt } = this.options;
    return this.lastUsageAnalytics ?? (isScrom && !isAnimatedPpt ? scormStart(this.options) : {});
  }

  getCurrentUsageAnalytics() {
    return this.currentUsageAnalytics;
  }

  /** Stores a message that the content has sent. */
  updatecurrentUsageAnalytics(message: Usage | string) {
    const { userId, userName } = this.options;
    const data = typeof message === 'string' ? JSON.parse(message) : message;
    if (!this.isStructured) {
      this.currentUsageAnalytics = Object.assign(data, { [STUDENT_ID]: userId, [STUDENT_NAME]: userName });
      return;
    }
    const record = data?.type === 'korval_scromupdate' ? data.studentData?.data : undefined;
    if (!record?.cmi) return;
    Object.assign(record.cmi, { learner_id: userId, learner_name: userName });
    this.currentUsageAnalytics = record;
  }

  isUsageComplete(): boolean {
    const { [LESSON_STATUS]: status, cmi } = this.currentUsageAnalytics;
    if (status) return DONE.includes(status);
    if (this.isStructured) return DONE.includes(cmi?.completion_status) || DONE.includes(cmi?.success_status);
    // Flat content without a status counts as complete, except for this organisation: its content always
    // sends one.
    return AppHelper.getAppUser().dbPointer !== 'Taiketh';
  }

  /** The score that the content has sent; undefined if there is none. */
  getScore(): unknown {
    const { [SCORE]: flat, cmi } = this.currentUsageAnalytics;
    return flat ?? cmi?.score?.raw;
  }
}

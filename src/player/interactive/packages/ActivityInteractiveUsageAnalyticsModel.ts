import { AppHelper } from '../../../core/AppHelper';
import { parseJson } from '../../../core/lib/parseJson';
import { readList } from '../../../core/lib/readValues';
import { scormStart } from './scormStart';

type Usage = Record<string, any>;

interface InteractiveUsage {
  /** Put into the data in place of what the content says. */
  userId: string;
  userName: string;
  isScrom: boolean;
  isAnimatedPpt: boolean;
  /** JSON texts of earlier visits, oldest first. */
  previousUsageAnalytics?: unknown[] | null;
  currentUsageAnalytics?: Usage;
}

// Of flat data, as SCORM 1.2 names them
const LESSON_STATUS = 'cmi.core.lesson_status';
const STUDENT_ID = 'cmi.core.student_id';
const STUDENT_NAME = 'cmi.core.student_name';
const SCORE = 'cmi.core.score.raw';

const DONE: unknown[] = ['completed', 'passed'];

/**
 * What packaged content notes on one visit. SCORM packages and animated presentations keep a structured record, from
 * which the next visit goes on; other content sends flat statements and starts anew each time.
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
    if (!this.isStructured) return null;
    const records = readList(visits).map((visit) => parseJson<Usage>(visit));
    return records.findLast((record) => record?.cmi) ?? null;
  }

  getBaseUsageAnalyticsObject(): Usage {
    const { isScrom, isAnimatedPpt } = this.options;
    return this.lastUsageAnalytics ?? (isScrom && !isAnimatedPpt ? scormStart(this.options) : {});
  }

  getCurrentUsageAnalytics() {
    return this.currentUsageAnalytics;
  }

  /** Takes a message of the content. */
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
    // This organisation's content always tells how a lesson went.
    return AppHelper.getAppUser().dbPointer !== 'Taiketh';
  }

  /** As the content notes it; nothing while there is none. */
  getScore(): unknown {
    const { [SCORE]: flat, cmi } = this.currentUsageAnalytics;
    return flat ?? cmi?.score?.raw;
  }
}

import { readList, readNumber, readRecord, readRecords } from '../../core/lib/readValues';
import type { AppUser } from '../../core/session/types';
import { ApplicationSettingId } from '../../core/settings/ids';
import { DocumentActivity, type DocumentActivityRecord } from '../document/DocumentActivity';
import type { ViewRestriction } from './ActivityPlaybackUsageAnalyticsModel';
import { type SavedQuestion, VideoInteractiveQuestion } from './VideoInteractiveQuestion';

export interface VideoActivityRecord extends DocumentActivityRecord {
  interactiveQuestions?: SavedQuestion[] | null;
  /** JSON text with the limit for views. */
  activityMetaInformation?: string | null;
  userAnsweredQuestionIds?: number[] | null;
  allowedViewCount?: number;
}

/** A video or audio file that plays in the app, and may stop for questions. */
export class VideoActivity extends DocumentActivity {
  interactiveQuestions: VideoInteractiveQuestion[];
  activityMetaInformation: ViewRestriction;
  userAnsweredQuestionIds: number[];
  /** If this is above 0, `activityMetaInformation` limits how often the learner can watch. */
  allowedViewCount: number;

  constructor(record: VideoActivityRecord, user?: Pick<AppUser, 'getSettingValue'>) {
    super(record);
    this.interactiveQuestions = this.initInteractiveQuestions(readRecords(record.interactiveQuestions));
    this.activityMetaInformation = readRecord(
      record.activityMetaInformation || user?.getSettingValue(ApplicationSettingId.RESTRICT_VIDEO_VIEWS),
    );
    this.userAnsweredQuestionIds = readList(record.userAnsweredQuestionIds).map((id) => readNumber(id, 0));
    this.allowedViewCount = readNumber(record.allowedViewCount, 0);
  }

  /**
   * Leaves out questions that can't be read: nobody could answer them, and the video would stop there for
   * good.
   */
  initInteractiveQuestions(saved: SavedQuestion[]) {
    return saved
      .map(VideoInteractiveQuestion.deserializeFromSavedData)
      .filter(({ questionObject }) => questionObject.options.length > 0);
  }
  /** In seconds. */
  getInteractiveQuestionLocations() {
    return this.interactiveQuestions.map(({ timeToProjectQuestion }) => timeToProjectQuestion / 1000);
  }

  toAllowLimitedViewsConfiguration() {
    return (this.activityMetaInformation.allowedViewCount ?? null) !== null;
  }
  hasExceededViewingLimit(views: number) {
    const limit = this.activityMetaInformation.allowedViewCount ?? Number.POSITIVE_INFINITY;
    return this.allowedViewCount > 0 && views >= limit;
  }
}

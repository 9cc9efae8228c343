import { readList, readNumber, readRecord, readRecords } from '../../core/lib/readValues';
import type { AppUser } from '../../core/session/types';
import { ApplicationSettingId } from '../../core/settings/ids';
import { DocumentActivity, type DocumentActivityRecord } from '../document/DocumentActivity';
import type { ViewRestriction } from './ActivityPlaybackUsageAnalyticsModel';
import { type SavedQuestion, VideoInteractiveQuestion } from './VideoInteractiveQuestion';

export interface VideoActivityRecord extends DocumentActivityRecord {
  interactiveQuestions?: SavedQuestion[] | null;
  /** JSON text of the view restriction. */
  activityMetaInformation?: string | null;
  userAnsweredQuestionIds?: number[] | null;
  allowedViewCount?: number;
}

/** A film or a sound that is played in the app, with questions on its way. */
export class VideoActivity extends DocumentActivity {
  interactiveQuestions: VideoInteractiveQuestion[];
  activityMetaInformation: ViewRestriction;
  userAnsweredQuestionIds: number[];
  /** Above 0, `activityMetaInformation` limits how often it may be viewed. */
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

  /** Leaves out those that cannot be read: nobody could answer them, and the film would never go on. */
  initInteractiveQuestions(saved: SavedQuestion[]) {
    return saved
      .map(VideoInteractiveQuestion.deserializeFromSavedData)
      .filter(({ questionObject }) => questionObject.options.length > 0);
  }
  /** Seconds */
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

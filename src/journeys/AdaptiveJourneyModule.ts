import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { readList, readNumber, readNumeric } from '../core/lib/readValues';
import { Module } from '../models/module/Module';
import { markCourseAsBegun } from './markCourseAsBegun';

/** A module or content item of an adaptive journey, and a content item of a standard one. */
export class AdaptiveJourneyModule {
  /** A string for content items, a number for modules. */
  moduleId: number | string;
  name: string;
  moduleImageUrl: string | undefined;
  imageUrl: string | undefined;
  moduleType: number;
  learningHours: number | undefined;
  learningItemType: number | undefined;
  skillId: number | undefined;
  skillName: string | undefined;
  completedOn: string | null | undefined;
  isComplete: boolean;
  completionPercentage: number;
  enrolledOn: string | null | undefined;
  dueDate: string | null | undefined;
  isEnrolled: boolean | undefined;
  moduleTypeImageUrl: string | null;
  /** For a partner's course: 0 until the learner opens it. */
  currUserCompletion: number;
  isReopened: boolean;
  moduleState: number | undefined;
  /** Seconds */
  cumulativeTimeSpent: number | undefined;
  launchDay: number | string | undefined;

  constructor(given?: Record<string, any> | null) {
    const record = given ?? {};
    const isArtifact = typeof record.id === 'string';
    this.moduleId = record.id;
    this.name = record.title ?? record.name;
    this.moduleImageUrl = record.imageUrl ?? record.image_url;
    this.imageUrl = this.moduleImageUrl;
    this.moduleType = isArtifact ? Module.ModuleTypes.ARTIFACT : readNumeric(record.moduleType);
    this.learningHours = readNumeric(record.learningHoursCompleted);
    this.learningItemType = readNumeric(record.learningItemType);
    this.skillId = record.skillId;
    this.skillName = isArtifact
      ? readList<string>(record.skills)[0] || CurrentLanguage.Language.common.none
      : record.skillName;
    this.completedOn = record.completedOn;
    this.isComplete = (isArtifact ? record.isCompleted : record.isComplete) ?? false;
    this.completionPercentage = isArtifact
      ? readNumeric(record.percentageCompletion)
      : readNumber(record.completionPercentage, 0);
    this.enrolledOn = record.enrolledOn;
    this.dueDate = record.dueDate;
    this.isEnrolled = record.isEnrolled;
    this.moduleTypeImageUrl = record.sourceImageUrl || null;
    this.currUserCompletion = readNumber(record.currUserCompletion, 0);
    this.moduleState = readNumeric(record.moduleState);
    this.isReopened = this.moduleState === Module.States.REOPENED;
    this.cumulativeTimeSpent = readNumeric(record.cumulativeTimeSpent);
  }

  checkAndSetProgressForMOOCModule(): Promise<true | undefined> {
    return markCourseAsBegun(this);
  }
  getArtifactDurationInSeconds(record: { type?: string; content_length?: number; duration?: number }) {
    return record.type === 'article' ? (record.content_length ?? 0) / 250 : record.duration;
  }
}

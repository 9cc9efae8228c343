import { monotonicTime } from '../../core/dates/measuredTime';
import { ActivityItemsUsageAnalyticsModel } from '../analytics/ActivityItemsUsageAnalyticsModel';
import type { ActivityUsage } from '../analytics/AnalyticsTracker';
import type { QuizAttempt } from './QuizAttempt';
import { QuizViewMode } from './QuizViewMode';

const { ANSWERING, SUBMITTED } = QuizViewMode;

/** Measures how long each question was on show, and knows whether the quiz completes its activity. */
export class QuizUsage {
  private model: ActivityItemsUsageAnalyticsModel;
  private usageTimeStamp = monotonicTime();

  constructor(private readonly attempt: QuizAttempt) {
    this.model = this.newModel();
  }
  private newModel = () =>
    new ActivityItemsUsageAnalyticsModel({ activityItemsCount: this.attempt.quizQuestionAnswers.length });

  restart() {
    this.model = this.newModel();
    this.usageTimeStamp = monotonicTime();
  }

  /** Adds the time since the last call to the question on show. */
  credit() {
    const { quizViewMode, currentQuestionNumber } = this.attempt;
    const now = monotonicTime();
    if (quizViewMode === ANSWERING) {
      this.model.updateCurrentUsageAnalytics(currentQuestionNumber + 1, now - this.usageTimeStamp);
    }
    this.usageTimeStamp = now;
  }

  updateCurrentUsageAnalytics(): ActivityUsage {
    const { attempt } = this;
    if (attempt.isDuplicateQuestionsAvailable()) return {};
    this.credit();
    return { metaData: this.model.getCurrentUsageAnalytics(), markComplete: this.isCompleting() };
  }

  /**
   * Whether a usage save should complete the activity. That also holds while the learner reads the
   * explanations after handing in.
   */
  isCompleting(): boolean {
    const { quizViewMode, isHandedIn, isCompletionKnown, quizSettings } = this.attempt;
    if (quizViewMode === SUBMITTED && isCompletionKnown) return false;
    return isHandedIn && (!quizSettings.isPassNeeded || this.attempt.hasUserPassed());
  }
}

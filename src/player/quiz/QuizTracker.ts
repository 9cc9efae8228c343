import { AnalyticsTracker, type AnalyticsTrackerOptions } from '../analytics/AnalyticsTracker';
import type { QuizAttempt } from './QuizAttempt';

interface QuizTrackerOptions extends Omit<AnalyticsTrackerOptions, 'updateCurrentUsageAnalytics'> {
  attempt: QuizAttempt;
  /** The server knows that the activity is completed. */
  onCompleted: () => void;
}

/** Notes how a quiz is used. Its closing save also brings the answers to safety, and fails without them. */
export class QuizTracker extends AnalyticsTracker {
  private readonly attempt: QuizAttempt;
  private readonly onCompleted: () => void;

  constructor({ attempt, onCompleted, ...options }: QuizTrackerOptions) {
    super({ ...options, updateCurrentUsageAnalytics: () => attempt.usage.updateCurrentUsageAnalytics() });
    this.attempt = attempt;
    this.onCompleted = onCompleted;
  }

  override async stopTracking(): Promise<void> {
    const keeping = this.attempt.saves.close();
    // The submission under way decides whether the quiz is completed, or the look after one whose reply got lost.
    if (this.attempt.isSubmitting || this.attempt.wasHandInTried) await keeping;
    this.attempt.settle();
    const [areAnswersKept] = await Promise.all([keeping, super.stopTracking()]);
    if (!areAnswersKept) throw new Error('The answers could not be saved');
    if (this.attempt.complete()) this.onCompleted();
  }
}

import { AnalyticsTracker, type AnalyticsTrackerOptions } from '../analytics/AnalyticsTracker';
import type { QuizAttempt } from './QuizAttempt';

interface QuizTrackerOptions extends Omit<AnalyticsTrackerOptions, 'updateCurrentUsageAnalytics'> {
  attempt: QuizAttempt;
  /** Called once the server knows that the activity is completed. */
  onCompleted: () => void;
}

/** Tracks the usage of a quiz. `stopTracking` also saves the answers, and rejects if that fails. */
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
    // Wait for a hand-in under way, or for the check whether an earlier one arrived: it decides whether the
    // quiz is completed.
    if (this.attempt.isSubmitting || this.attempt.wasHandInTried) await keeping;
    this.attempt.settle();
    const saving = super.stopTracking().catch((failure) => {
      const { isHandedIn, isCompletionKnown, usage } = this.attempt;
      // If this save isn't needed, ignore its failure: the learner would only fear for the answers.
      if (!isHandedIn || (usage.isCompleting() && !isCompletionKnown)) throw failure;
    });
    const [areAnswersKept] = await Promise.all([keeping, saving]);
    if (!areAnswersKept) throw new Error('The answers could not be saved');
    if (this.attempt.complete()) this.onCompleted();
  }
}

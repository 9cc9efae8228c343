import { AnalyticsTracker, type AnalyticsTrackerOptions } from '../../analytics/AnalyticsTracker';
import type { Answering } from './answering';

/** Tracks the usage of a quiz. `stopTracking` also saves the answers, and rejects if that fails. */
export class ThemedQuizTracker extends AnalyticsTracker {
  private readonly answering: Answering;

  constructor({ answering, ...options }: AnalyticsTrackerOptions & { answering: Answering }) {
    super(options);
    this.answering = answering;
  }

  override async stopTracking(): Promise<void> {
    // Save the answers first: a hand-in under way decides whether the quiz is completed.
    const areAnswersKept = await this.answering.close().then(
      () => true,
      () => false,
    );
    await super.stopTracking();
    if (!areAnswersKept) throw new Error('The answers could not be saved');
  }
}

import { AnalyticsTracker, type AnalyticsTrackerOptions } from '../../analytics/AnalyticsTracker';
import type { Answering } from './answering';

/** Notes how a quiz is used. Its closing save also brings the answers to safety, and fails without them. */
export class ThemedQuizTracker extends AnalyticsTracker {
  private readonly answering: Answering;

  constructor({ answering, ...options }: AnalyticsTrackerOptions & { answering: Answering }) {
    super(options);
    this.answering = answering;
  }

  override async stopTracking(): Promise<void> {
    // First: a submission under way decides whether the quiz is completed.
    const areAnswersKept = await this.answering.close().then(
      () => true,
      () => false,
    );
    await super.stopTracking();
    if (!areAnswersKept) throw new Error('The answers could not be saved');
  }
}

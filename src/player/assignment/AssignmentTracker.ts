import { AnalyticsTracker, type AnalyticsTrackerOptions } from '../analytics/AnalyticsTracker';

interface AssignmentTrackerOptions extends AnalyticsTrackerOptions {
  /** Saves what was written since the last save. */
  keepDraft: () => Promise<boolean>;
}

/** Records how an assignment is used. `stopTracking` also saves the answers, and rejects if that fails. */
export class AssignmentTracker extends AnalyticsTracker {
  private readonly keepDraft: () => Promise<boolean>;

  constructor({ keepDraft, ...options }: AssignmentTrackerOptions) {
    super(options);
    this.keepDraft = keepDraft;
  }

  override async stopTracking(): Promise<void> {
    // Save the answers first: the server may say that they were handed in already, which completes the
    // activity.
    const isKept = await this.keepDraft();
    await super.stopTracking();
    if (!isKept) throw new Error('The answers could not be saved');
  }
}

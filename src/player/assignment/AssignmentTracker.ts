import { AnalyticsTracker, type AnalyticsTrackerOptions } from '../analytics/AnalyticsTracker';

interface AssignmentTrackerOptions extends AnalyticsTrackerOptions {
  /** Saves what was written since the last save. */
  keepDraft: () => Promise<boolean>;
}

/** Notes how an assignment is used. Its closing save also brings the answers to safety, and fails without them. */
export class AssignmentTracker extends AnalyticsTracker {
  private readonly keepDraft: () => Promise<boolean>;

  constructor({ keepDraft, ...options }: AssignmentTrackerOptions) {
    super(options);
    this.keepDraft = keepDraft;
  }

  override async stopTracking(): Promise<void> {
    // First: it may turn out that the answers were handed in.
    const isKept = await this.keepDraft();
    await super.stopTracking();
    if (!isKept) throw new Error('The answers could not be saved');
  }
}

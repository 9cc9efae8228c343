import { Activity, type ActivityRecord } from '../../../models/activity/Activity';

/** An activity as one learner of a classroom module sees it. */
export class LearnerActivity extends Activity {
  constructor(record?: ActivityRecord | null) {
    super(record);
    this.isInProgress = record?.isInProgress === true;
    this.isCompleted = record?.isCompleted === true;
    this.completionDate = record?.completionDate || null;
  }

  setCompleted() {
    this.isCompleted = true;
    this.completionDate = new Date().toISOString();
  }

  setInProgress() {
    this.isInProgress = true;
  }
}

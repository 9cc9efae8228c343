import type { QuizSettings } from '../../../models/quiz/QuizSettings';
import type { ResumeRecord } from '../resumeRecord';

const MINUTE = 60_000;
/** How much time may have passed since `TimeLeftToComplete` was last saved, in milliseconds. */
const UNNOTED = 15_000;

/** How much time the learner has left for an attempt, in milliseconds. */
export function timeToAnswer(settings: QuizSettings, { TimeLeftToComplete: left }: ResumeRecord): number {
  if (!left) return settings.getAllowedDuration() * MINUTE;
  return left > UNNOTED ? left - UNNOTED : left;
}

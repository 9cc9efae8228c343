import type { QuizSettings } from '../../../models/quiz/QuizSettings';
import type { ResumeRecord } from '../resumeRecord';

const MINUTE = 60_000;
/** What may have passed since the time was noted. */
const UNNOTED = 15_000;

/** Milliseconds that an attempt still has, where it goes on. */
export function timeToAnswer(settings: QuizSettings, { TimeLeftToComplete: left }: ResumeRecord): number {
  if (!left) return settings.getAllowedDuration() * MINUTE;
  return left > UNNOTED ? left - UNNOTED : left;
}

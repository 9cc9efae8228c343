import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { dateText } from '../../../models/dateText';
import { readUtcDate } from '../../../models/readUtcDate';
import type { CoachingSession } from '../../CoachingAPIHelper';

/** How far a learner has come with a coaching. */
export const CoachingModuleProgress = { NOT_STARTED: 1, IN_PROGRESS: 2, COMPLETED: 3 } as const;
export type CoachingModuleProgress = (typeof CoachingModuleProgress)[keyof typeof CoachingModuleProgress];

export function getCoachingStatus({ isCompleted, isCoachingAccepted }: CoachingSession) {
  const { beginNowText, completedText, continueText } = CurrentLanguage.Language.common;
  if (isCompleted) return { status: CoachingModuleProgress.COMPLETED, text: completedText };
  if (isCoachingAccepted) return { status: CoachingModuleProgress.IN_PROGRESS, text: continueText };
  return { status: CoachingModuleProgress.NOT_STARTED, text: beginNowText };
}

/** A coaching by skills has no texts about strengths and opportunities. */
export const isBySkills = ({ coachingStrength, coachingOpportunity }: CoachingSession) =>
  coachingStrength !== undefined &&
  coachingOpportunity !== undefined &&
  !coachingStrength &&
  !coachingOpportunity;

/** Servers send times of coachings in UTC. */
export const coachingDateText = (
  date: CoachingSession['coachingDate'],
  format = `Do MMM YYYY [${CurrentLanguage.Language.common.atTime}] h:mma`,
) => dateText(readUtcDate(date), format, '-');

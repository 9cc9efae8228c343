import type { Account } from './data/accounts.ts';
import { coachings } from './data/coachings.ts';
import { seeded } from './seeded.ts';

const WEEKS = 16;

/** The measures of the offshore team. */
export const metrics = [
  { metricId: 1, metricName: 'Turbines back on the grid in time', metricUnit: '%', metricTarget: 90 },
  { metricId: 2, metricName: 'Reports handed in the same day', metricUnit: '%', metricTarget: 95 },
  { metricId: 3, metricName: 'Near misses told', metricUnit: '', metricTarget: 4 },
];
/** Of the total, out of 10. */
export const TARGET = 7;

/** The newest week comes first; each ends on a Sunday. */
const reportDate = (weeksAgo: number): string => {
  const today = new Date();
  const sunday = today.getDate() - (today.getDay() || 7) - weeksAgo * 7;
  // A day of the calendar, which no zone may move.
  return new Date(Date.UTC(today.getFullYear(), today.getMonth(), sunday)).toISOString().slice(0, 19);
};

/** Between 0 and 1, the same at every start, and not far from the week before. */
function levelOf(userId: number, metricId: number, weeksAgo: number): number {
  const base = ((userId * 37 + metricId * 11) % 60) / 100 + 0.35;
  return Math.min(1, Math.max(0.05, base + Math.sin((weeksAgo + userId) / 2.3) * 0.12));
}

/** Every ninth person has no results yet. */
export const hasKpi = ({ userId }: Account) => userId % 9 !== 4;

export function weeksOf(person: Account, takeCount = WEEKS, skipCount = 0) {
  if (!hasKpi(person)) return [];
  return Array.from({ length: WEEKS }, (_, weeksAgo) => {
    const levels = metrics.map(({ metricId }) => levelOf(person.userId, metricId, weeksAgo));
    return {
      metricDate: reportDate(weeksAgo),
      metricTimeStampId: person.userId * 100 + weeksAgo,
      metricScore: Math.round((levels.reduce((sum, level) => sum + level, 0) / levels.length) * 100) / 10,
      values: metrics.map((metric, index) => ({
        ...metric,
        metricValue: Math.round(levels[index] * (metric.metricUnit ? 100 : 6)),
      })),
    };
  })
    .filter(({ metricDate }) => metricDate >= person.createdOn)
    .slice(skipCount, skipCount + takeCount);
}

/** Results that a manager has already acted on, by person. */
export const actions = seeded(() => new Map<number, { actionRecordId: number }>());

/** Where coaching on the newest result stands. */
export function coachingStateOf({ userId }: Account) {
  const own = coachings.now.filter(({ session }) => session.coacheeUserId === userId && session.isPublished);
  const open = own.find(({ session }) => !session.isCompleted);
  const action = actions.now.get(userId);
  const coaching = open ?? own.find(({ coachingId }) => coachingId === action?.actionRecordId);
  return {
    isActionTaken: action !== undefined || open !== undefined,
    isCoachingAccepted: coaching?.session.isCoachingAccepted ?? false,
  };
}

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
/** The total score to reach, out of 10. */
export const TARGET = 7;

/** Date of a weekly result: the last Sunday before today, or the one `weeksAgo` weeks before it. */
const reportDate = (weeksAgo: number): string => {
  const today = new Date();
  const sunday = today.getDate() - (today.getDay() || 7) - weeksAgo * 7;
  // As UTC, so that no time zone turns it into another day.
  return new Date(Date.UTC(today.getFullYear(), today.getMonth(), sunday)).toISOString().slice(0, 19);
};

/** An invented result from 0 to 1: the same at every start, and close to that of the week before. */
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

/** What managers have done about somebody's results, by that person's id: for example, a coaching. */
export const actions = seeded(() => new Map<number, { actionRecordId: number }>());

/** Whether somebody's newest result has led to a coaching or the like, and whether they accepted that. */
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

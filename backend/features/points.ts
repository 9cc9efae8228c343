import type { Account } from '../data/accounts.ts';
import { pointEvents } from '../data/points.ts';
import { dayAt, modulesOf } from '../learning.ts';
import { badRequest, notAllowed } from '../router.ts';
import { memberRoute } from '../sessions.ts';

const EVENTS = 45;
const JOURNEY = 6;

function logOf(me: Account) {
  const modules = modulesOf(me);
  const earning = pointEvents.filter(
    ({ points, eventName }) => points > 0 && !eventName.includes('Percentage'),
  );
  return Array.from({ length: EVENTS }, (_, index) => {
    const { eventName, entityType, points } = earning[index % earning.length];
    const module = modules[(index * 5) % modules.length];
    return {
      userId: me.userId,
      eventIdentifier: eventName,
      eventDate: dayAt(-index, 8 + (index % 9)),
      pointsEarned: points,
      entityType,
      // One has been deleted since.
      moduleName: index === 14 ? '' : module.name,
      activityName: module.activities[0]?.name ?? 'Final check',
      entityName: entityType === JOURNEY ? 'First year offshore' : '',
      totalCount: EVENTS,
    };
  });
}

/** What earns points, and what has earned somebody theirs. */
export const pointRoutes = [
  memberRoute('GET', '/main/api/admin/getLeaderboardPointDefinitions', () =>
    pointEvents.map(({ eventName, category, description }) => ({ eventName, category, description })),
  ),
  memberRoute('GET', '/svc/analytics/api/analytics/getLeaderboardLog', ({ query }, me) => {
    if (Number(query.get('userId')) !== me.userId) throw notAllowed();
    const [offset, count] = [Number(query.get('offset')), Number(query.get('fetchCount'))];
    if (!(offset >= 0 && count > 0)) throw badRequest('This part of the log cannot be shown.');
    return logOf(me).slice(offset, offset + count);
  }),
];

import type { Account } from '../data/accounts.ts';
import { learnerOf, modulesOf } from '../learning.ts';
import { moduleRecord } from '../records.ts';
import { badRequest } from '../router.ts';
import { memberRoute } from '../sessions.ts';

const recordsOf = (me: Account, isEnrolled: boolean) =>
  modulesOf(me)
    .filter(({ moduleId }) => learnerOf(me).enrolments.has(moduleId) === isEnrolled)
    .map((module) => moduleRecord(module, me));

/** What the learner has completed, and the module lists that an organisation has made itself. */
export const moduleListRoutes = [
  memberRoute('GET', '/main/api/module/getCompletedModulesDetail', ({ query }, me) => {
    const [from, to] = [query.get('fromTimePeriod') ?? '', query.get('toTimePeriod') ?? '9999'];
    const records = recordsOf(me, true);
    // The app uses this route, too, for the list of all modules that the learner is enrolled in.
    if (query.get('getCompletedModules') === 'false') return records;
    return records.filter(
      ({ isComplete, completedOn }) => isComplete && completedOn && completedOn >= from && completedOn <= to,
    );
  }),
  memberRoute('POST', '/main/api/lists/new-this-season', ({ body }, me) => {
    const { pageSize, skipCount } = body;
    if (!(pageSize > 0 && skipCount >= 0)) throw badRequest('This part of the list cannot be shown.');
    const records = recordsOf(me, false);
    return {
      results: records.slice(skipCount, skipCount + pageSize),
      totalRecordsCount: records.length,
    };
  }),
  memberRoute('GET', '/svc/client-implementation/lists/before-going-offshore', ({ query }, me) => {
    if (Number(query.get('userId')) !== me.userId) throw badRequest('This is somebody else’s list.');
    const pendingModules = recordsOf(me, true)
      .filter(({ isComplete }) => !isComplete)
      .slice(0, 6);
    return { pendingModules, totalCount: pendingModules.length };
  }),
];

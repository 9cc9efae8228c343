import { findModule, learnerOf, percentageOf } from '../learning.ts';
import { badRequest } from '../router.ts';
import { memberRoute } from '../sessions.ts';

/** Live sessions as learners look back on them. */
export const liveModuleRoutes = [
  memberRoute('POST', '/main/api/module/getLearnerAttendanceStatus', ({ bytes }, me) => {
    const asked: unknown = JSON.parse(bytes.toString() || 'null');
    if (!Array.isArray(asked)) throw badRequest('No modules were named.');
    return asked.map((one) => {
      const module = findModule(one?.moduleId, me);
      const share = learnerOf(me).enrolments.has(module.moduleId) ? percentageOf(module, me) : 0;
      const minutes = module.session?.minutes ?? 0;
      return { isAttended: share > 0, actualSessionDuration: Math.round((minutes * share) / 100) };
    });
  }),
];

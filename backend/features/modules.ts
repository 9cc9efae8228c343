import type { Account } from '../data/accounts.ts';
import { ModuleType } from '../data/module.ts';
import { dayAt, enrol, findModule, learnerOf, missingPrerequisites, percentageOf } from '../learning.ts';
import { activityRecord, moduleRecord } from '../records.ts';
import { badRequest, notAllowed, Refusal } from '../router.ts';
import { memberRoute } from '../sessions.ts';
import { readablePerson } from './profile.ts';

/** Why a module does not open. */
const AccessError = { NOT_ENROLLED: 1, PRE_REQUISITES_PENDING: 3 };

const activitiesOf = (moduleId: unknown, me: Account) =>
  findModule(moduleId, me).activities.map((activity, index) => activityRecord(activity, index + 1, me));

const selfEnrol = (moduleId: unknown, me: Account) => {
  const module = findModule(moduleId, me);
  enrol(me, module, 2);
  return { status: true, moduleId: module.moduleId };
};

export const moduleRoutes = [
  memberRoute('GET', '/main/api/module/getSharedModuleForExploration/:moduleId', ({ params }, me) => {
    const moduleData = moduleRecord(findModule(params.moduleId, me), me);
    const { isEnrolledAlready, isInWaitlist } = moduleData;
    return { moduleData, isEnrolledAlready, isInWaitlist };
  }),

  memberRoute(
    'GET',
    '/main/api/activity/getModuleWithActivitiesForLearner/:moduleId/:context',
    ({ params }, me) => {
      const module = findModule(params.moduleId, me);
      const moduleData = moduleRecord(module, me);
      if (!moduleData.isEnrolledAlready) return { errorCode: AccessError.NOT_ENROLLED, moduleData };
      const missing = missingPrerequisites(module, me);
      if (missing.length) {
        const prerequisiteModules = missing.map(({ moduleId, moduleType, name }) => ({
          moduleId,
          moduleType,
          name,
        }));
        return { errorCode: AccessError.PRE_REQUISITES_PENDING, moduleData, prerequisiteModules };
      }
      return { ...moduleData, activities: activitiesOf(params.moduleId, me) };
    },
  ),

  memberRoute('GET', '/main/api/activity/getActivitiesUnderModuleForLearner/:moduleId', ({ params }, me) =>
    activitiesOf(params.moduleId, me),
  ),

  memberRoute(
    'GET',
    '/main/api/module/getSharableLinkForModule',
    ({ query }, me) => `{origin}/web/l/module/${findModule(query.get('moduleId'), me).moduleId}/`,
  ),

  memberRoute('GET', '/main/api/module/getPointsEarnedForModule', ({ query }, me) => {
    const isComplete = percentageOf(findModule(query.get('moduleId'), me), me) === 100;
    return isComplete ? { completionPoints: 50, onTimePoints: 10 } : {};
  }),

  memberRoute('POST', '/main/api/module/logModuleAction', () => true),

  memberRoute('GET', '/main/api/module/enrolltoSelfPacedModule/:moduleId', ({ params }, me) =>
    selfEnrol(params.moduleId, me),
  ),
  memberRoute('GET', '/main/api/module/enrolltoMoocModule/:moduleId', ({ params }, me) =>
    selfEnrol(params.moduleId, me),
  ),
  memberRoute('POST', '/main/api/module/enrolltoLiveModule', ({ body }, me) => selfEnrol(body.moduleId, me)),

  memberRoute(
    'GET',
    '/main/api/module/enrolltoClassroomModule/:moduleId/:batchId/:userId/:type',
    ({ params, query }, me) => {
      if (Number(params.userId) !== me.userId) throw notAllowed();
      const module = findModule(params.moduleId, me);
      const batch = module.batches?.find(({ batchId }) => batchId === Number(params.batchId));
      if (module.moduleType !== ModuleType.CLASSROOM || !batch) throw badRequest('This group is not open.');
      const held = module.batches?.find(
        ({ batchId }) => batchId === learnerOf(me).enrolments.get(module.moduleId)?.batchId,
      );
      if (held && held !== batch && query.get('checkOverlaps') === 'true') {
        const batchStartDate = held.startsIn === undefined ? '' : dayAt(held.startsIn);
        return { status: false, moduleName: module.name, batchName: held.name, batchStartDate };
      }
      enrol(me, module, Number(params.type), batch.batchId);
      return { status: true };
    },
  ),

  memberRoute('POST', '/main/api/module/unEnrollLearner', ({ body }, me) => {
    const learner = readablePerson(Number(body.participantId), me);
    const { moduleId } = findModule(body.moduleId, me);
    if (!learnerOf(learner).enrolments.delete(moduleId)) {
      throw new Refusal(409, 'NOT_ENROLLED', 'This learner is not enrolled in the module.');
    }
    return { status: true };
  }),
];

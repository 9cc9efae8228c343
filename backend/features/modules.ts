import type { Account } from '../data/accounts.ts';
import { enrol, findModule, learnerOf, missingPrerequisites, versionsOf } from '../learning.ts';
import { activityRecord, moduleRecord, versionRecord } from '../records.ts';
import { badRequest, Refusal } from '../router.ts';
import { seeded } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';
import { isLaunchedFor } from './liveClass.ts';
import { moduleEarnings } from './points.ts';
import { readablePerson } from './profile.ts';

/** Why a module doesn't open, as the app numbers it. */
const AccessError = { NOT_ENROLLED: 1, PRE_REQUISITES_PENDING: 3, WAIT_LISTED: 4 };

/** Type of an enrolment by somebody else. */
const PUSHED = 1;

/** Stars by learner and module. */
const ratings = seeded(() => new Map<string, number>());

function pointsEarnedFor(moduleId: unknown, me: Account) {
  const [whole, early] = moduleEarnings(findModule(moduleId, me), me);
  return {
    ...(whole && { completionPoints: whole.pointsEarned }),
    ...(early && { onTimePoints: early.pointsEarned }),
  };
}

const activitiesOf = (moduleId: unknown, me: Account) =>
  findModule(moduleId, me).activities.map((activity, index) => activityRecord(activity, index + 1, me));

export const moduleRoutes = [
  memberRoute(
    'GET',
    '/main/api/activity/getModuleWithActivitiesForLearner/:moduleId/:context',
    ({ params }, me) => {
      const module = findModule(params.moduleId, me);
      const versions = versionsOf(module);
      // Whoever is enrolled in one version of a module may open all of them.
      const hasEnrolled = () => versions.some(({ moduleId }) => learnerOf(me).enrolments.has(moduleId));
      if (!hasEnrolled() && isLaunchedFor(me, module)) enrol(me, module, PUSHED);
      const isIn = hasEnrolled();
      const moduleData = moduleRecord(module, me);
      if (!isIn) return { errorCode: AccessError.NOT_ENROLLED, moduleData };
      if (moduleData.isInWaitlist) return { errorCode: AccessError.WAIT_LISTED, moduleData };
      const missing = missingPrerequisites(module, me);
      if (missing.length) {
        const prerequisiteModules = missing.map(({ moduleId, moduleType, name }) => ({
          moduleId,
          moduleType,
          name,
        }));
        return { errorCode: AccessError.PRE_REQUISITES_PENDING, moduleData, prerequisiteModules };
      }
      const moduleRating = ratings.now.get(`${me.userId}/${module.moduleId}`);
      return {
        ...moduleData,
        isEnrolledAlready: true,
        versionDetail: versionRecord(module),
        versionList: versions.map(versionRecord),
        moduleRating,
        moduleCompletionPoints: pointsEarnedFor(params.moduleId, me),
        estimatedDurationForAllActivities: moduleData.estimatedTime,
        activities: activitiesOf(params.moduleId, me),
      };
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

  memberRoute('GET', '/main/api/module/getPointsEarnedForModule', ({ query }, me) =>
    pointsEarnedFor(query.get('moduleId'), me),
  ),

  memberRoute('PUT', '/main/v1/api/modules/:moduleId/rating', ({ params, bytes }, me) => {
    const { moduleId } = findModule(params.moduleId, me);
    const stars: unknown = JSON.parse(bytes.toString() || 'null');
    if (!Number.isInteger(stars) || Number(stars) < 1 || Number(stars) > 5) {
      throw badRequest('A rating is a whole number from 1 to 5.');
    }
    ratings.now.set(`${me.userId}/${moduleId}`, Number(stars));
    return true;
  }),

  memberRoute('POST', '/main/api/module/logModuleAction', () => true),

  memberRoute('POST', '/main/api/module/unEnrollLearner', ({ body }, me) => {
    const learner = readablePerson(Number(body.participantId), me);
    const { moduleId } = findModule(body.moduleId, me);
    if (!learnerOf(learner).enrolments.delete(moduleId)) {
      throw new Refusal(409, 'NOT_ENROLLED', 'This learner is not enrolled in the module.');
    }
    return { status: true };
  }),
];

import { AppHelper } from '../../../core/AppHelper';
import { MethodTypes } from '../../../core/requests/AjaxCaller';
import { CoachingAPIHelper, type CoachingRecord, type CoachingSession } from '../../CoachingAPIHelper';
import { enrolInModule } from '../enrolInModule';
import { hasChanged, readCoaching, rememberAcceptedCoaching } from '../readCoaching';
import { resetModule } from '../resetModule';
import type { CoachingDetail } from './loadCoachingDetail';

/**
 * Gives the learner the skills and modules of a coaching, then marks it as accepted. If another device has
 * done so since the page was opened, the learner's progress is not reset again.
 */
export async function acceptCoaching(
  { coaching: read, learning }: CoachingDetail,
  { coachingId, coacheeUserId, resetModuleProgress }: CoachingSession,
): Promise<CoachingRecord> {
  const coaching = await readCoaching(coachingId);
  if (coaching.session.isCoachingAccepted) return coaching;
  if (hasChanged(coaching, read)) throw new Error('The learner has to read the coaching again');
  await CoachingAPIHelper.mapSpecificSkillsToUser({
    skills: learning.map(({ skillId }) => ({ skillId })),
    userContext: AppHelper.UserContexts.LEARNER,
  });
  const modules = learning.flatMap(({ data }) => data[0].map(({ moduleData }) => moduleData));
  await Promise.all(
    modules.map(async (module) => {
      if (!(module.isEnrolledAlready && resetModuleProgress)) await enrolInModule(module, coacheeUserId);
      if (resetModuleProgress) await resetModule(module.moduleId, coacheeUserId);
    }),
  );
  // The coach may have saved something in the meantime, which must not be overwritten.
  const newest = await readCoaching(coachingId).catch(() => coaching);
  if (newest.session.isCoachingAccepted) return newest;
  const accepted = { ...newest, session: { ...newest.session, isCoachingAccepted: true } };
  await CoachingAPIHelper.addCoachingToLearner(accepted, MethodTypes.PUT);
  rememberAcceptedCoaching(accepted);
  return accepted;
}

import type { Account } from '../data/accounts.ts';
import { accountById } from '../data/accounts.ts';
import { type Coaching, coachingReasons, coachings } from '../data/coachings.ts';
import { ModuleType } from '../data/module.ts';
import { EventType } from '../data/notifications.ts';
import { skillById } from '../data/skills.ts';
import { metrics } from '../kpis.ts';
import { enrol, findModule, learnerOf, skillsOf } from '../learning.ts';
import { moduleChosen } from '../noticeTexts.ts';
import { moduleRecord, skillRecord } from '../records.ts';
import { badRequest, type Call, notAllowed, notFound } from '../router.ts';
import { newId } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';
import { canCoach } from '../team.ts';
import { measuredPerson } from './metrics.ts';
import { notify } from './notifications.ts';
import { colleagueOf } from './profile.ts';

const API = '/svc/coaching/api/coaching';

const isPartOf = ({ session }: Coaching, { userId }: Account) =>
  [session.coachUserId, session.coacheeUserId].includes(userId);

/** Only the coach and the coached person may use a coaching. */
function findCoaching(coachingId: unknown, me: Account): Coaching {
  const found = coachings.now.find((one) => one.coachingId === Number(coachingId));
  if (!found) throw notFound('This coaching');
  if (!isPartOf(found, me)) throw notAllowed();
  return found;
}

function coachee(userId: unknown, me: Account): Account {
  const person = colleagueOf(me, Number(userId));
  if (!canCoach(me, person)) throw notAllowed();
  return person;
}

/** Notifies the coached person of a published coaching; a draft stays with its coach. */
function tellCoachee({ coachingId, session }: Coaching, { firstName, lastName }: Account): void {
  const person = accountById(session.coacheeUserId);
  if (!person || !session.isPublished) return;
  const text = `<b>${firstName} ${lastName}</b> has written down what you talked about.`;
  notify(person, { eventType: EventType.COACHING_ASSIGNED, entityId: coachingId, text });
}

const emptySession = () => ({
  coachingDate: new Date().toISOString(),
  hasViewed: false,
  isCoachingAccepted: false,
  isCompleted: false,
  coachingStrength: '',
  coachingOpportunity: '',
});

function create({ body }: Call, me: Account): Coaching {
  if (body.coachUserId !== me.userId) throw notAllowed();
  coachee(body.coacheeUserId, me);
  const coachingId = newId();
  const coaching = {
    coachingId,
    session: { ...emptySession(), ...(body as Coaching['session']), coachingId },
    moduleMapping: [],
    skillMapping: [],
    attachments: [],
    mappingMetricIds: [],
  };
  coachings.now.unshift(coaching);
  tellCoachee(coaching, me);
  return coaching;
}

function update({ body }: Call, me: Account): Coaching {
  const held = findCoaching(body.coachingId, me);
  const { session } = body as Coaching;
  const { coachUserId, coacheeUserId } = held.session;
  if (session?.coachUserId !== coachUserId || session.coacheeUserId !== coacheeUserId) {
    throw badRequest('A coaching stays between the same people.');
  }
  const wasDraft = !held.session.isPublished;
  // A new coaching arrives in two steps: only what its coach changes later is an edit.
  const isEdit = me.userId === coachUserId && held.session.isCoachingAccepted;
  Object.assign(held, body);
  if (isEdit) held.session.lastUpdated = new Date().toISOString();
  // Whoever accepts a coaching is enrolled in its modules. The coaching itself records that for each module,
  // since the coach may add others later.
  if (me.userId === coacheeUserId && session.isCoachingAccepted) {
    held.moduleMapping = held.moduleMapping.map((one) => ({ ...one, hasEnrolled: true }));
  }
  if (wasDraft) tellCoachee(held, me);
  return held;
}

const namesOf = ({ session }: Coaching) => {
  const nameOf = (userId: number) => {
    const person = accountById(userId);
    return person ? `${person.firstName} ${person.lastName}` : '';
  };
  return { coachUserName: nameOf(session.coachUserId), coacheeUserName: nameOf(session.coacheeUserId) };
};

function enrolReportees({ body }: Call, me: Account) {
  const module = findModule(body.moduleId, me);
  if (!Array.isArray(body.selectedLearnerIds)) throw badRequest('Nobody was named.');
  if (module.moduleType === ModuleType.CLASSROOM && !body.batchId) throw badRequest('Choose a group.');
  for (const userId of body.selectedLearnerIds) {
    const person = measuredPerson(userId, me);
    enrol(person, module, 1, { batchId: body.batchId });
    if (person !== me) notify(person, moduleChosen(module, me.userId));
  }
  return { status: true };
}

export const coachingRoutes = [
  memberRoute('POST', API, create),
  memberRoute('PUT', API, update),
  memberRoute('GET', API, ({ query }, me) => {
    const coaching = findCoaching(query.get('coachingId'), me);
    const skillMapping = coaching.skillMapping.map((one) => ({
      ...one,
      skillName: skillById(one.skillId).name,
    }));
    const moduleMapping = coaching.moduleMapping.map((one) => ({
      ...one,
      metricName: metrics.find(({ metricId }) => metricId === one.metricId)?.metricName ?? null,
    }));
    return { ...coaching, skillMapping, moduleMapping, ...namesOf(coaching) };
  }),
  memberRoute('GET', `${API}/getAll`, ({ query }, me) => {
    const [coachId, coacheeId] = [Number(query.get('coachId')), Number(query.get('coacheeId'))];
    if (coacheeId !== me.userId) coachee(coacheeId, me);
    const isDraftOnly = query.get('isDraftOnly') === 'true';
    return coachings.now
      .filter(
        ({ session }) =>
          session.coacheeUserId === coacheeId &&
          [0, session.coachUserId].includes(coachId) &&
          session.isPublished !== isDraftOnly,
      )
      .sort((one, other) => other.session.coachingDate.localeCompare(one.session.coachingDate))
      .map((coaching) => ({ ...coaching.session, ...namesOf(coaching) }));
  }),
  memberRoute('GET', `${API}/getCoachingReasons`, () => coachingReasons),
  memberRoute('GET', `${API}/getCoachingCount`, ({ query }, me) => {
    const userId = Number(query.get('userId')) || me.userId;
    return { coachingCount: coachings.now.filter(({ session }) => session.coacheeUserId === userId).length };
  }),
  memberRoute('POST', `${API}/updateisseen`, ({ query }, me) => {
    const { session } = findCoaching(query.get('coachingId'), me);
    if (session.coacheeUserId !== me.userId) throw notAllowed();
    session.hasViewed = true;
    return true;
  }),
  memberRoute('POST', `${API}/modulemapping`, ({ body }, me) => {
    const { moduleMapping } = findCoaching(body.coachingId, me);
    moduleMapping.push(body as Coaching['moduleMapping'][number]);
    return body;
  }),

  memberRoute('GET', '/svc/metrics/v1/api/metrics-cohort-mappings/coachingsets/modules', ({ query }) =>
    query.getAll('metricId').length > 0 ? [1401, 1101] : [],
  ),

  memberRoute('GET', '/main/api/module', ({ query }, me) => {
    const learner = measuredPerson(Number(query.get('learnerId')), me);
    return query.getAll('moduleIds').map((moduleId) => moduleRecord(findModule(moduleId, learner), learner));
  }),
  memberRoute('POST', '/main/api/module/publishToReportees', enrolReportees),
  memberRoute('POST', '/main/api/module/enrollMyReporteesToClassRoomModule', enrolReportees),
  memberRoute('POST', '/main/api/module/resetUsersModuleProgress', ({ body }, me) => {
    const { activities } = findModule(body.moduleId, me);
    if (!Array.isArray(body.userIds)) throw badRequest('Nobody was named.');
    for (const userId of body.userIds) {
      const { progress } = learnerOf(measuredPerson(userId, me));
      for (const { activityId } of activities) progress.delete(activityId);
    }
  }),
  memberRoute('GET', '/main/api/skill/getAllSkills', (_, me) =>
    skillsOf(me).map((skill) => skillRecord(skill, me)),
  ),
];

import { type Account, accountById, accounts, reporteesOf } from '../data/accounts.ts';
import { firstRequestOf } from '../data/notifications.ts';
import { dayAt, findSkill } from '../learning.ts';
import { ratingRequested } from '../noticeTexts.ts';
import { badRequest, notAllowed, notFound } from '../router.ts';
import { newId, seeded } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';
import {
  competencyLevels,
  ownSkillsOf,
  Provider,
  providerOf,
  setLevel,
  skillStateOf,
} from '../skillStates.ts';
import { notify } from './notifications.ts';

const ASSESSMENTS = '/svc/lxp-skill/v1/skill-assessments';

type Status = 'NOT_STARTED' | 'IN_PROGRESS' | 'COMPLETED';

interface Rating {
  assessmentId: number;
  skillId: number;
  /** The level that the learner chose; `given` is the manager's. 0 stands for none yet. */
  own: number;
  given: number;
}

/** Skills that one person wants to have rated by their manager. */
interface Request {
  groupId: number;
  userId: number;
  requestedOn: string;
  status: Status;
  ratings: Rating[];
}

const highest = competencyLevels.length;

function startingRequests(): Request[] {
  const people = accounts.now.filter(({ managerId }) => managerId !== null);
  return [0, 1, 2].flatMap((round) =>
    people.map((one, index) => {
      const turn = (index + round * 2) % 4;
      const status: Status = turn === 0 ? 'IN_PROGRESS' : turn === 3 ? 'COMPLETED' : 'NOT_STARTED';
      const skills = ownSkillsOf(one).slice(round * 2, round * 2 + 2 + (index % 3));
      return {
        groupId: firstRequestOf(one) + round,
        userId: one.userId,
        requestedOn: dayAt(-round * 9 - (index % 6) - 1, 8 + (index % 9)),
        status,
        ratings: skills.map(({ skillId }, place) => ({
          assessmentId: 8000 + round * 1000 + index * 10 + place,
          skillId,
          own: 1 + ((skillId + index) % highest),
          given:
            status === 'COMPLETED' || (status === 'IN_PROGRESS' && place === 0)
              ? 1 + ((skillId + index + 1) % highest)
              : 0,
        })),
      };
    }),
  );
}

const requests = seeded(() => startingRequests().filter(({ ratings }) => ratings.length > 0));

/** Skill assessments that were submitted, as "user skill". */
const handedIn = seeded(() => new Set<string>());

const typeNames: Record<number, string> = {
  [Provider.EVALUATION]: 'EVALUATION',
  [Provider.ADAPTIVE]: 'ADAPTIVE_ASSESSMENT',
  [Provider.HACKEREARTH]: 'HACKEREARTH',
  [Provider.SELF_RATING]: 'GROWTH_SIMPLE_SKILL_ASSESSMENT',
};

/** Whoever has a level in a skill was assessed in it. */
const isPending =
  (me: Account) =>
  ({ skillId }: { skillId: number }) =>
    skillStateOf(me, skillId).level === null && !handedIn.now.has(`${me.userId} ${skillId}`);

function readLevel(value: unknown, lowest: number): number {
  const level = Number(value);
  if (!Number.isInteger(level) || level < lowest || level > highest) throw badRequest('No such level.');
  return level;
}

const requestsFor = (me: Account) => {
  const team = new Set(reporteesOf(me.userId).map(({ userId }) => userId));
  return requests.now.filter(({ userId }) => team.has(userId));
};

function findRequest(groupId: string, me: Account): Request {
  const found = requests.now.find((one) => one.groupId === Number(groupId));
  if (!found) throw notFound('This request');
  if (!requestsFor(me).includes(found)) throw notAllowed();
  return found;
}

const nameOf = (userId: number) => {
  const { firstName, lastName } = accountById(userId)!;
  return `${firstName} ${lastName}`;
};

/** Learners rate their own skills, and their managers have the last word. */
export const skillAssessmentRoutes = [
  memberRoute('GET', `${ASSESSMENTS}/pending`, (_, me) =>
    ownSkillsOf(me)
      .filter(isPending(me))
      .map(({ skillId, name }) => ({
        skillId,
        skillName: name,
        assessmentType: typeNames[providerOf(skillId)],
        competencyLevel: 0,
      })),
  ),
  memberRoute('GET', `${ASSESSMENTS}/completion-metrics`, (_, me) => {
    const skills = ownSkillsOf(me);
    const pendingAssessmentsCount = skills.filter(isPending(me)).length;
    return { completedAssessmentsCount: skills.length - pendingAssessmentsCount, pendingAssessmentsCount };
  }),
  memberRoute('GET', `${ASSESSMENTS}/manager-assigned`, (_, me) => {
    if (me.managerId === null) throw notFound('A manager');
    return { status: true };
  }),
  memberRoute('POST', ASSESSMENTS, ({ body }, me) => {
    if (!Array.isArray(body) || body.length === 0) throw badRequest('No skill was rated.');
    const ratings = body.map(({ skillId, competencyLevel }) => ({
      assessmentId: newId(),
      skillId: findSkill(skillId, me).skillId,
      own: readLevel(competencyLevel, 1),
      given: 0,
    }));
    for (const { skillId, own } of ratings) {
      handedIn.now.add(`${me.userId} ${skillId}`);
      if (me.managerId === null) setLevel(me, skillId, own);
    }
    const manager = me.managerId !== null && accountById(me.managerId);
    if (manager) {
      const groupId = newId();
      const requestedOn = new Date().toISOString();
      requests.now.push({ groupId, userId: me.userId, requestedOn, status: 'NOT_STARTED', ratings });
      notify(manager, ratingRequested(me, groupId));
    }
    return { status: true };
  }),

  memberRoute('GET', `${ASSESSMENTS}/reportees/pending`, (_, me) => {
    if (requestsFor(me).every(({ status }) => status === 'COMPLETED')) throw notFound('A request');
    return { status: true };
  }),
  memberRoute('GET', `${ASSESSMENTS}/reportees`, ({ query }, me) => {
    const statuses = query.getAll('assessmentStatus').filter(Boolean);
    const groupId = Number(query.get('skillAssessmentGroupIds')) || null;
    const found = requestsFor(me)
      .filter((one) => groupId === null || one.groupId === groupId)
      .filter(({ status }) => (statuses.length > 0 ? statuses.includes(status) : status !== 'COMPLETED'));
    if (query.get('orderBy') === 'requestedOn') {
      found.sort((one, other) => one.requestedOn.localeCompare(other.requestedOn));
      if (query.get('orderByType') === 'desc') found.reverse();
    }
    return {
      items: found.slice(0, Number(query.get('pageSize')) || 10).map((one) => ({
        id: one.groupId,
        skillAssessmentGroupId: one.groupId,
        reporteeDisplayName: nameOf(one.userId),
        status: one.status,
        requestedOn: one.requestedOn,
      })),
    };
  }),
  memberRoute('GET', `${ASSESSMENTS}/groups/:groupId/reportee-assessments`, ({ params }, me) => {
    const { userId, ratings } = findRequest(params.groupId, me);
    return ratings.map(({ assessmentId, skillId, own, given }) => ({
      assessmentId,
      skillId,
      skillName: findSkill(skillId, accountById(userId)!).name,
      competencyLevel: given,
      learnerCompetencyLevel: own,
    }));
  }),
  memberRoute('POST', `${ASSESSMENTS}/groups/:groupId/reportee-assessments`, ({ params, body }, me) => {
    const request = findRequest(params.groupId, me);
    const { status, assessmentResponsesToUpdate: changes } = body;
    if (request.status === 'COMPLETED') throw badRequest('This request has been answered.');
    if (!['IN_PROGRESS', 'COMPLETED'].includes(status) || !Array.isArray(changes)) {
      throw badRequest('What is to change?');
    }
    const rated = request.ratings.map((rating) => {
      const change = changes.find(({ assessmentId }) => assessmentId === rating.assessmentId);
      return change ? { ...rating, given: readLevel(change.competencyLevel, 0) } : rating;
    });
    if (status === 'COMPLETED' && rated.some(({ given }) => given === 0)) {
      throw badRequest('Some skills are not rated yet.');
    }
    Object.assign(request, { status, ratings: rated });
    if (status === 'COMPLETED') {
      for (const { skillId, given } of rated) setLevel(accountById(request.userId)!, skillId, given);
    }
    return null;
  }),
];

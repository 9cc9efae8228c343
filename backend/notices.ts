import { type Account, accountById, accounts, reporteesOf } from './data/accounts.ts';
import { untranslated } from './data/activities.ts';
import { approvalSeeds } from './data/approvals.ts';
import { type Post, posts } from './data/feed.ts';
import type { Module } from './data/module.ts';
import { ModuleType } from './data/module.ts';
import {
  type Draft,
  EventType,
  firstRequestOf,
  type Notification,
  newNotification,
} from './data/notifications.ts';
import { trainingPlans, trainingSeeds } from './data/ojts.ts';
import { MemberStatus, memberOf, type Team, teams } from './data/teams.ts';
import { learnerOf, modulesOf, percentageOf } from './learning.ts';
import { canSee } from './postAccess.ts';

const HOUR = 3_600_000;
const MONTH = 30 * 24 * HOUR;
const hoursAgo = (hours: number) => new Date(Date.now() - hours * HOUR).toISOString();

type Kind = keyof typeof EventType;

const notice = (type: Kind, entityId: number, text: string, eventData = {}): Draft => ({
  eventType: EventType[type],
  entityId,
  text,
  eventData,
});

const nameOf = ({ firstName, lastName }: Account) => `${firstName} ${lastName}`;
const boldName = (userId: number | null) => {
  const person = userId === null ? undefined : accountById(userId);
  return `<b>${person ? nameOf(person) : 'Nordwind Academy'}</b>`;
};

/** "%" in the text stands for the module's name. */
const ofModule = (type: Kind, text: string, more = {}) => {
  return ({ moduleId, name: moduleName, moduleType, skillId }: Module) =>
    notice(type, moduleId, text.replace('%', `<b>${moduleName}</b>`), {
      moduleId,
      moduleName,
      moduleType,
      skillId,
      ...more,
    });
};

function dueText(dueInDays: number): string {
  if (dueInDays < 0) return '% is overdue. There’s still time.';
  if (dueInDays < 2) return `% is due ${dueInDays ? 'tomorrow' : 'today'}. Ten minutes are enough.`;
  return `% is due in ${dueInDays} days.`;
}

/** What somebody has to do, could do, and was invited to. */
function aboutModules(me: Account): Draft[][] {
  const { enrolments } = learnerOf(me);
  const all = modulesOf(me).filter((one) => !one.isSampler && !one.isClosed && !one.isLockedInJourney);
  const own = all.filter(({ moduleId }) => enrolments.has(moduleId));
  const open = own.filter((module) => percentageOf(module, me) < 100);
  const isAssigned = ({ moduleId }: Module) => enrolments.get(moduleId)?.type === 1;
  const ofType = (list: Module[], type: number) => list.filter(({ moduleType }) => moduleType === type);
  const isToCome = ({ session, batches }: Module) =>
    (session?.startsIn ?? 0) > 0 || batches?.some(({ startsIn = 0 }) => startsIn > 0);
  return [
    open
      .filter(({ dueInDays, isDueLocked }) => dueInDays !== undefined && !(isDueLocked && dueInDays < 0))
      .sort((one, other) => Math.abs(one.dueInDays! - 1) - Math.abs(other.dueInDays! - 1))
      .map((module) => ofModule('MODULE_REMINDER', dueText(module.dueInDays!))(module)),
    ofType(open, ModuleType.SELFPACED)
      .filter(isAssigned)
      .map(ofModule('MODULE_ASSIGNED', `${boldName(me.managerId)} chose % for you.`)),
    ofType(open, ModuleType.CLASSROOM)
      .filter(isToCome)
      .map(ofModule('CLASSROOM_INVITE', 'You have a place in %. See you there!', { status: 'Confirmed' })),
    ofType(open, ModuleType.LIVE)
      .filter(isToCome)
      .map(ofModule('LIVE_CLASS_SCHEDULED', '% is live soon. Bring your questions.')),
    ofType(open, ModuleType.MOOC)
      .filter(isAssigned)
      .map((module) =>
        ofModule('MOOC_MODULE_ASSIGNED', 'From a partner, for you: %', {
          moocPartnerId: module.provider?.partnerId,
        })(module),
      ),
    all
      .filter((module) => !own.includes(module) && untranslated(module.activities).length > 0)
      .sort((one, other) => one.publishedDaysAgo - other.publishedDaysAgo)
      .map(ofModule('MODULE_PUBLISHED', 'New for you: %')),
  ];
}

const LONGEST = 160;

/** What somebody wrote, as plain text of a line or two. */
function quoted(html: string): string {
  const text = html
    .replaceAll(/<[^>]*>/g, ' ')
    .replaceAll(/\s+/g, ' ')
    .trim();
  return text.length > LONGEST ? `“${text.slice(0, LONGEST).replace(/\s\S*$/, '')} …”` : `“${text}”`;
}

const ofPost = (type: Kind, { buzzPostId }: Post, text: string) =>
  notice(type, buzzPostId, text, { buzzPostId, programId: 0 });

function aboutPosts(me: Account): Draft[][] {
  const own = posts.now.filter(({ userId }) => userId === me.userId);
  const others = posts.now.filter((post) => post.userId !== me.userId && canSee(post, me));
  return [
    own.flatMap((post) =>
      post.comments
        .filter(({ userId, replyToCommentId }) => userId !== me.userId && replyToCommentId === 0)
        .slice(0, 1)
        .map(({ userId, textComment }) =>
          ofPost(
            'BUZZ_POST_COMMENT_RECEIVED',
            post,
            `${boldName(userId)} commented on your post: ${quoted(textComment)}`,
          ),
        ),
    ),
    others.map((post) =>
      ofPost('BUZZ_POST_CREATED', post, `${boldName(post.userId)} posted: ${quoted(post.buzzPostContent)}`),
    ),
  ];
}

const aboutTrainings = ({ userName }: Account): Draft[] =>
  trainingSeeds
    .filter(({ learner }) => learner === userName)
    .sort((one, other) => (one.completedDaysAgo ?? 99) - (other.completedDaysAgo ?? 99))
    .map(({ plan, evaluator, score, status, completedDaysAgo = 0 }) => {
      const { id, name, passCriteria = 0 } = trainingPlans.find((one) => one.id === plan)!;
      const conductedBy = nameOf(accounts.now.find((one) => one.userName === evaluator)!);
      if (status !== 'COMPLETED') {
        return notice('OJT_ASSIGNED', id, `<b>${conductedBy}</b> will go through <b>${name}</b> with you.`);
      }
      return notice('OJT_COMPLETE', id, `Your training <b>${name}</b> is complete. See how you did.`, {
        ojtName: name,
        conductedOn: hoursAgo(completedDaysAgo * 24),
        conductedBy,
        result: score >= passCriteria ? 'Pass' : 'Fail',
        score,
      });
    });

function aboutTeam(team: Team, me: Account): Draft[] {
  const { teamId, teamName, ownerId, members, isDisabled } = team;
  const ofTeam = (type: Kind, text: string) =>
    notice(type, teamId, text.replace('%', `<b>${teamName}</b>`), { teamId, teamName });
  if (isDisabled) return [];
  if (ownerId === me.userId) {
    return members
      .filter(({ status }) => status === MemberStatus.REQUESTED)
      .map(({ userId }) => ofTeam('TEAM_JOIN_REQUEST', `${boldName(userId)} would like to join %.`));
  }
  const status = memberOf(team, me.userId)?.status;
  if (status === MemberStatus.INVITED) {
    return [ofTeam('TEAM_INVITATION', `${boldName(ownerId)} invites you to the team %.`)];
  }
  return status === MemberStatus.ENROLLED ? [ofTeam('TEAM_MEMBER_ACCEPTED', 'You’re in! Welcome to %.')] : [];
}

const ofJourney = (type: Kind, journeyId: number, journeyName: string, text: string, points?: number) =>
  notice(type, journeyId, text.replace('%', `<b>${journeyName}</b>`), { journeyId, journeyName, points });

/** What comes to everybody at Nordwind. */
const forEverybody = (): Draft[] => [
  ofJourney('JOURNEY_COMPLETED', 81, 'First weeks at Nordwind', 'You finished the journey %.', 120),
  ofJourney('JOURNEY_ASSIGNED', 802, 'Licensed to climb', 'A new journey waits for you: %'),
  notice('ASSIGN_SURVEY', 51, 'Two minutes for a better canteen? Take the survey.', { evaluationId: 51 }),
  notice('CONTEST_AND_BADGES', 32, 'The <b>Winter quiz</b> has begun. Three rounds, one winner.'),
  ofJourney('JOURNEY_COMPLETED', 83, 'Safe on board', 'You finished the journey %.', 60),
];

const CLIMBING = 11;

/** What somebody has earned or asked for. */
function aboutWishes(me: Account): Draft[] {
  const hasClimbed = modulesOf(me).some((one) => one.skillId === CLIMBING && percentageOf(one, me) === 100);
  return [
    ...approvalSeeds
      .filter(({ learner, name, answer }) => learner === me.userName && name && answer === 'ACCEPTED')
      .map(({ entityId, name }) =>
        notice('APPROVAL_REQUEST_STATUS', entityId, `Your request for <b>${name}</b> was approved.`),
      ),
    ...(me.jobTitle === 'Service technician'
      ? [notice('CAREER_REQUEST_APPROVED', 21, 'Your career path to <b>Lead technician</b> is approved.')]
      : []),
    ...(hasClimbed
      ? [notice('CONTEST_AND_BADGES', 31, 'You earned the badge <b>Safety first</b>. Well done!')]
      : []),
  ];
}

function forManagers(manager: Account): Draft[] {
  const reportees = reporteesOf(manager.userId);
  if (reportees.length === 0) return [];
  const [first] = reportees;
  const fullName = nameOf(first);
  return [
    notice('VIEW_ENROLLED_REPORTEES', 91, `<b>${reportees.length} people</b> report to you now.`, {
      mappedOn: hoursAgo(1),
    }),
    notice('ASSESSMENT_EVALUATION', 63, `<b>${fullName}</b> has answers for you to grade.`),
    notice('REPORTEE_ASSESSMENT_REQUEST', 64, `<b>${fullName}</b> asks you to rate some skills.`, {
      skillAssessmentGroupId: firstRequestOf(first),
      reporteeDisplayName: fullName,
    }),
  ];
}

const MOST_OF_A_KIND = 8;

/** One of each kind after the other, so that a list has a bit of everything. */
const inTurn = (kinds: Draft[][]): Draft[] =>
  Array.from({ length: MOST_OF_A_KIND }, (_, index) =>
    kinds.flatMap((one) => one.slice(index, index + 1)),
  ).flat();

function draftsFor(me: Account): Draft[] {
  const isNew = Date.now() - Date.parse(me.createdOn) < MONTH;
  if (me.dbPointer !== 'Nordwind') return aboutPosts(me).flat();
  if (isNew) {
    return [ofJourney('JOURNEY_ASSIGNED', 803, 'Your first hundred days', 'A new journey waits for you: %')];
  }
  const [reminders, ...modules] = aboutModules(me);
  const kinds = [
    reminders,
    ...aboutPosts(me),
    aboutTrainings(me),
    ...modules,
    teams.now.flatMap((team) => aboutTeam(team, me)),
    aboutWishes(me),
    forEverybody(),
  ];
  return [...forManagers(me), ...inTurn(kinds)];
}

/** Seldom one at night, ever older, the newest five unread. */
const noticesOf = (me: Account): Notification[] =>
  draftsFor(me).map((draft, index) => ({
    ...newNotification(draft, me.userId, hoursAgo(0.2 + index * 3 + index ** 2 / 2)),
    isRead: index >= 5,
  }));

/** What each person was told before the start. */
export const firstNotices = (): Map<number, Notification[]> =>
  new Map(accounts.now.map((account) => [account.userId, noticesOf(account)]));

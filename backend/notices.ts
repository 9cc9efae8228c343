import { type Account, accounts, findAccount, reporteesOf } from './data/accounts.ts';
import { untranslated } from './data/activities.ts';
import { approvalSeeds } from './data/approvals.ts';
import { type Post, posts } from './data/feed.ts';
import { type Module, ModuleType } from './data/module.ts';
import { type Draft, firstRequestOf, type Notification, newNotification } from './data/notifications.ts';
import { trainingPlans, trainingSeeds } from './data/ojts.ts';
import { MemberStatus, memberOf, type Team, teams } from './data/teams.ts';
import { learnerOf, modulesOf, percentageOf } from './learning.ts';
import {
  answersToGrade,
  boldName,
  type Kind,
  moduleChosen,
  notice,
  ofModule,
  ratingRequested,
  requestAnswered,
  teamInvitation,
  teamJoinRequest,
  teamWelcome,
  trainingAssigned,
  trainingCompleted,
} from './noticeTexts.ts';
import { canSee } from './postAccess.ts';

const HOUR = 3_600_000;
const MONTH = 30 * 24 * HOUR;
const hoursAgo = (hours: number) => new Date(Date.now() - hours * HOUR).toISOString();

function dueText(dueInDays: number): string {
  if (dueInDays < 0) return '% is overdue. There’s still time.';
  if (dueInDays < 2) return `% is due ${dueInDays ? 'tomorrow' : 'today'}. Ten minutes are enough.`;
  return `% is due in ${dueInDays} days.`;
}

/** Notifications about modules that somebody has to take, could take, or was invited to. */
function aboutModules(me: Account): Draft[][] {
  const { enrolments } = learnerOf(me);
  const all = modulesOf(me).filter((one) => !one.isSampler && !one.isClosed && !one.isLockedInJourney);
  const own = all.filter(({ moduleId }) => enrolments.has(moduleId));
  const open = own.filter((module) => percentageOf(module, me) < 100);
  const chosen = (module: Module) => moduleChosen(module, me.managerId);
  const isAssigned = ({ moduleId }: Module) => enrolments.get(moduleId)?.type === 1;
  const ofType = (list: Module[], type: number) => list.filter(({ moduleType }) => moduleType === type);
  const isToCome = ({ session, batches }: Module) =>
    (session?.startsIn ?? 0) > 0 || batches?.some(({ startsIn = 0 }) => startsIn > 0);
  return [
    open
      .filter(({ dueInDays, isDueLocked }) => dueInDays !== undefined && !(isDueLocked && dueInDays < 0))
      .sort((one, other) => Math.abs(one.dueInDays! - 1) - Math.abs(other.dueInDays! - 1))
      .map((module) => ofModule('MODULE_REMINDER', dueText(module.dueInDays!))(module)),
    ofType(open, ModuleType.SELFPACED).filter(isAssigned).map(chosen),
    ofType(open, ModuleType.CLASSROOM).filter(isToCome).map(chosen),
    ofType(open, ModuleType.LIVE)
      .filter(isToCome)
      .map(ofModule('LIVE_CLASS_SCHEDULED', '% is live soon. Bring your questions.')),
    ofType(open, ModuleType.MOOC).filter(isAssigned).map(chosen),
    all
      .filter((module) => !own.includes(module) && untranslated(module.activities).length > 0)
      .sort((one, other) => one.publishedDaysAgo - other.publishedDaysAgo)
      .map(ofModule('MODULE_PUBLISHED', 'New for you: %')),
  ];
}

const LONGEST = 160;

/** What somebody wrote, in quotes and as plain text, cut after LONGEST characters. */
function quoted(html: string): string {
  const text = html
    .replaceAll(/<\/?[a-z][^>]*>/gi, ' ')
    .replaceAll(/\s+/g, ' ')
    .trim();
  return text.length > LONGEST ? `“${text.slice(0, LONGEST).replace(/\s\S*$/, '')} …”` : `“${text}”`;
}

const ofPost = (type: Kind, { buzzPostId }: Post, text: string, happenedOn: string): Draft => ({
  ...notice(type, buzzPostId, text, { buzzPostId, programId: 0 }),
  happenedOn,
});

export const postPublished = (post: Post): Draft =>
  ofPost(
    'BUZZ_POST_CREATED',
    post,
    `${boldName(post.userId)} posted: ${quoted(post.buzzPostContent)}`,
    post.createdOn,
  );

function aboutPosts(me: Account): Draft[][] {
  const own = posts.now.filter(({ userId }) => userId === me.userId);
  const others = posts.now.filter((post) => post.userId !== me.userId && canSee(post, me));
  return [
    own.flatMap((post) =>
      post.comments
        .filter(({ userId, replyToCommentId }) => userId !== me.userId && replyToCommentId === 0)
        .slice(0, 1)
        .map(({ userId, textComment, createdOn }) =>
          ofPost(
            'BUZZ_POST_COMMENT_RECEIVED',
            post,
            `${boldName(userId)} commented on your post: ${quoted(textComment)}`,
            createdOn,
          ),
        ),
    ),
    others.map(postPublished),
  ];
}

const aboutTrainings = ({ userName }: Account): Draft[] =>
  trainingSeeds
    .filter(({ learner }) => learner === userName)
    .sort((one, other) => (one.completedDaysAgo ?? 99) - (other.completedDaysAgo ?? 99))
    .map(({ plan: planId, evaluator: userName, score, status, completedDaysAgo = 0 }) => {
      const plan = trainingPlans.find(({ id }) => id === planId)!;
      const evaluator = findAccount(userName)!;
      return status === 'COMPLETED'
        ? trainingCompleted(plan, evaluator, { score, completedOn: hoursAgo(completedDaysAgo * 24) })
        : trainingAssigned(plan, evaluator);
    });

function aboutTeam(team: Team, me: Account): Draft[] {
  const { ownerId, members, isDisabled } = team;
  if (isDisabled) return [];
  if (ownerId === me.userId) {
    return members
      .filter(({ status }) => status === MemberStatus.REQUESTED)
      .map(({ userId }) => teamJoinRequest(team, userId));
  }
  const status = memberOf(team, me.userId)?.status;
  if (status === MemberStatus.INVITED) return [teamInvitation(team)];
  return status === MemberStatus.ENROLLED ? [teamWelcome(team)] : [];
}

const ofJourney = (type: Kind, journeyId: number, journeyName: string, text: string, points?: number) =>
  notice(type, journeyId, text.replace('%', `<b>${journeyName}</b>`), { journeyId, journeyName, points });

/** Notifications that everybody at Nordwind gets. */
const forEverybody = (): Draft[] => [
  ofJourney('JOURNEY_COMPLETED', 81, 'First weeks at Nordwind', 'You finished the journey %.', 120),
  ofJourney('JOURNEY_ASSIGNED', 802, 'Licensed to climb', 'A new journey waits for you: %'),
  notice('ASSIGN_SURVEY', 51, 'Two minutes for a better canteen? Take the survey.', { evaluationId: 51 }),
  notice('CONTEST_AND_BADGES', 32, 'A new contest has begun. Three rounds, one winner.'),
  ofJourney('JOURNEY_COMPLETED', 83, 'Safe on board', 'You finished the journey %.', 60),
];

const CLIMBING = 11;

/** Notifications about approved requests and earned badges. */
function aboutWishes(me: Account): Draft[] {
  const hasClimbed = modulesOf(me).some((one) => one.skillId === CLIMBING && percentageOf(one, me) === 100);
  return [
    ...approvalSeeds
      .filter(({ learner, name, answer }) => learner === me.userName && name && answer === 'ACCEPTED')
      .map(({ entityId, name }) => requestAnswered(entityId, name!, true)),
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
  return [
    notice('VIEW_ENROLLED_REPORTEES', 91, `<b>${reportees.length} people</b> report to you now.`, {
      mappedOn: hoursAgo(1),
    }),
    answersToGrade(first, 63),
    ratingRequested(first, firstRequestOf(first)),
  ];
}

const MOST_OF_A_KIND = 8;

/** Takes one notification of each kind in turn, so that the list begins with a bit of everything. */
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

/** Newest first, the newest five unread. Notifications without their own time are spread over the past. */
const noticesOf = (me: Account): Notification[] =>
  draftsFor(me)
    .map((draft, index) =>
      newNotification(draft, me.userId, draft.happenedOn ?? hoursAgo(0.2 + index * 3 + index ** 2 / 2)),
    )
    .sort((one, other) => other.updatedOn.localeCompare(one.updatedOn))
    .map((notification, index) => ({ ...notification, isRead: index >= 5 }));

/** The notifications that each person has when the server starts. */
export const firstNotices = (): Map<number, Notification[]> =>
  new Map(accounts.now.map((account) => [account.userId, noticesOf(account)]));

import type { Account } from '../data/accounts.ts';
import { ActivityType } from '../data/activities.ts';
import { DRAFT, posts } from '../data/feed.ts';
import { type Module, ModuleType } from '../data/module.ts';
import { descriptionOf, pointEvents } from '../data/points.ts';
import { completedOn, dayAt, itemsOf, learnerOf, modulesOf } from '../learning.ts';
import { passMarkOf } from '../quizScores.ts';
import { badRequest, notAllowed } from '../router.ts';
import { memberRoute } from '../sessions.ts';
import { completedJourneys } from './journeys.ts';

/** Something that has earned somebody points. */
interface Earning {
  eventName: string;
  eventDate: string;
  pointsEarned: number;
  skillIds: number[];
  moduleName?: string;
  activityName?: string;
  entityName?: string;
}

const moduleEvents: Record<number, string> = {
  [ModuleType.SELFPACED]: 'onSelfPacedModuleCompleted',
  [ModuleType.LIVE]: 'onAttendLiveClass',
  [ModuleType.CLASSROOM]: 'onClassroomModuleCompletion',
};
const activityEvents: Record<number, string> = {
  [ActivityType.DOCUMENT]: 'onDocumentActivityCompleted',
  [ActivityType.VIDEO]: 'onVideoActivityCompleted',
};

const eventOf = (name: string) => pointEvents.find(({ eventName }) => eventName === name)!;

const earning = (eventName: string, eventDate: string, more: Partial<Earning> = {}): Earning => ({
  eventName,
  eventDate,
  pointsEarned: eventOf(eventName).points,
  skillIds: [],
  ...more,
});

/** Points for a whole module: for completing it, and again for doing so before its due date. */
export function moduleEarnings(module: Module, person: Account): Earning[] {
  const when = completedOn(module, person);
  const event = moduleEvents[module.moduleType];
  if (!when || !event) return [];
  const { name: moduleName, skillId, otherSkills = [], dueInDays } = module;
  const about = { moduleName, skillIds: [skillId, ...otherSkills] };
  const isEarly = dueInDays !== undefined && when <= dayAt(dueInDays, 18);
  return [
    earning(event, when, about),
    ...(isEarly ? [earning('onearlySelfPacedModuleCompletion', when, about)] : []),
  ];
}

function activityEarnings(module: Module, person: Account): Earning[] {
  const { progress } = learnerOf(person);
  return module.activities.flatMap((activity) => {
    const { isCompleted, completionDate, lastAccessedDate, score } = progress.get(activity.activityId) ?? {};
    const hasPassed = typeof score === 'number' && score >= passMarkOf(activity);
    const event = hasPassed ? 'onQuizActivityPassCompleted' : activityEvents[activity.activityType];
    const when = completionDate ?? (hasPassed && lastAccessedDate);
    if (!event || !when || !(isCompleted || hasPassed)) return [];
    const { name: moduleName, skillId } = module;
    return earning(event, when, { moduleName, activityName: activity.name, skillIds: [skillId] });
  });
}

function feedEarnings({ userId }: Account): Earning[] {
  const earnings: Earning[] = [];
  for (const post of posts.now) {
    if (post.status === DRAFT) continue;
    if (post.userId === userId) earnings.push(earning('onBuzzPostCreated', post.createdOn));
    // Only somebody's first comment on a post earns points.
    const comment = post.comments.find((one) => one.userId === userId);
    if (comment) earnings.push(earning('onBuzzPostCommentCreated', comment.createdOn));
  }
  return earnings;
}

/** All that somebody has earned, the newest first. */
export function earningsOf(person: Account): Earning[] {
  const { enrolments, items } = learnerOf(person);
  const own = modulesOf(person).filter(({ moduleId }) => enrolments.has(moduleId));
  const read = itemsOf(person).filter(({ id, type }) => type === 'article' && items.get(id) === 100);
  return [
    ...own.flatMap((module) => [...moduleEarnings(module, person), ...activityEarnings(module, person)]),
    ...read.map(({ title: moduleName, skillIds }) =>
      earning('onArtifactArticleCompleted', dayAt(-2, 15), { moduleName, skillIds }),
    ),
    ...feedEarnings(person),
    ...completedJourneys(person).map(({ name: entityName, points: pointsEarned = 0, on }) =>
      earning('onJourneyCompleted', on, { entityName, pointsEarned }),
    ),
  ].sort((first, second) => second.eventDate.localeCompare(first.eventDate));
}

/** What earns points, and the log of the points that somebody has earned. */
export const pointRoutes = [
  memberRoute('GET', '/main/api/admin/getLeaderboardPointDefinitions', (_, me) =>
    pointEvents.map((event) => ({
      eventName: event.eventName,
      category: event.category,
      description: descriptionOf(event, me.language),
    })),
  ),
  memberRoute('GET', '/svc/analytics/api/analytics/getLeaderboardLog', ({ query }, me) => {
    if (Number(query.get('userId')) !== me.userId) throw notAllowed();
    const [offset, count] = [Number(query.get('offset')), Number(query.get('fetchCount'))];
    if (!(offset >= 0 && count > 0)) throw badRequest('This part of the log cannot be shown.');
    const earnings = earningsOf(me);
    return earnings.slice(offset, offset + count).map(({ eventName, skillIds: _, ...rest }) => ({
      ...rest,
      userId: me.userId,
      eventIdentifier: eventName,
      entityType: eventOf(eventName).entityType,
      totalCount: earnings.length,
    }));
  }),
];

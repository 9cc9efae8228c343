import type { notificationEventTypes } from '../../src/models/notificationEventTypes.ts';
import { type Account, accountById, accounts, reporteesOf } from './accounts.ts';
import { modules } from './catalogue.ts';

/** The platform's numbers for what a notification is about, as far as they are used here. */
export const EventType = {
  BUZZ_POST_CREATED: 2,
  BUZZ_POST_COMMENT_RECEIVED: 3,
  VIEW_ENROLLED_REPORTEES: 5,
  ASSIGN_SURVEY: 6,
  ASSESSMENT_SCORECARD: 8,
  OJT_COMPLETE: 9,
  JOURNEY_COMPLETED: 10,
  CAREER_REQUEST_APPROVED: 11,
  REPORTEE_ASSESSMENT_REQUEST: 14,
  MODULE_ASSIGNED: 15,
  MODULE_PUBLISHED: 16,
  LIVE_CLASS_SCHEDULED: 18,
  MOOC_MODULE_ASSIGNED: 19,
  MODULE_UNENROLLED: 20,
  JOURNEY_ASSIGNED: 22,
  CLASSROOM_INVITE: 23,
  CLASSROOM_BATCH_DETAIL_CHANGE: 24,
  CLASSROOM_BATCH_SPACE_AVAILABLE: 27,
  TEAM_INVITATION: 29,
  TEAM_JOIN_REQUEST: 30,
  TEAM_MEMBER_ACCEPTED: 31,
  ASSESSMENT_EVALUATION: 34,
  APPROVAL_REQUEST_STATUS: 35,
  COACHING_ASSIGNED: 38,
  OJT_ASSIGNED: 39,
  CONTEST_AND_BADGES: 40,
  MODULE_REMINDER: 43,
} as const satisfies Partial<typeof notificationEventTypes>;

export interface Notification {
  notificationId: string;
  eventType: number;
  entityId: number;
  eventData: Record<string, unknown>;
  notificationText: string;
  isRead: boolean;
  updatedOn: string;
}

export interface Draft {
  eventType: number;
  entityId: number;
  text: string;
  eventData?: Record<string, unknown>;
}

const HOUR = 3_600_000;
const hoursAgo = (hours: number) => new Date(Date.now() - hours * HOUR).toISOString();

/** "%" in the text stands for the module's name. */
function ofModule(type: keyof typeof EventType, moduleId: number, text: string, more: object = {}): Draft {
  const module = modules.find((one) => one.moduleId === moduleId)!;
  const { name: moduleName, moduleType, skillId } = module;
  return {
    eventType: EventType[type],
    entityId: moduleId,
    text: text.replace('%', `<b>${moduleName}</b>`),
    eventData: { moduleId, moduleName, moduleType, skillId, ...more },
  };
}

const ofPost = (type: 'BUZZ_POST_CREATED' | 'BUZZ_POST_COMMENT_RECEIVED', postId: number, text: string) => ({
  eventType: EventType[type],
  entityId: postId,
  text,
  eventData: { buzzPostId: postId, programId: 0 },
});

const ofTeam = (type: keyof typeof EventType, teamId: number, teamName: string, text: string): Draft => ({
  eventType: EventType[type],
  entityId: teamId,
  text: text.replace('%', `<b>${teamName}</b>`),
  eventData: { teamId, teamName },
});

const other = (
  type: keyof typeof EventType,
  entityId: number,
  text: string,
  eventData: object = {},
): Draft => ({ eventType: EventType[type], entityId, text, eventData: { ...eventData } });

const ojt = (name: string, conductedBy: string, result: string, score: number, days: number) => ({
  ojtName: name,
  conductedOn: hoursAgo(days * 24),
  conductedBy,
  result,
  score,
});

/** Newest first. */
const forLearners = (): Draft[] => [
  ofModule('MODULE_REMINDER', 1701, '% is due tomorrow. Ten minutes are enough.'),
  ofPost(
    'BUZZ_POST_COMMENT_RECEIVED',
    1023,
    '<b>Ingrid Solheim</b> commented on your post: “Great picture! Was that taken from the nacelle of number twelve? The light over the water is wonderful, and one can even see the service boat on its way back to the harbour.”',
  ),
  other(
    'OJT_COMPLETE',
    832,
    'Your training <b>Yaw brake inspection</b> is complete. See how you did.',
    ojt('Yaw brake inspection', 'Sofia Marchetti', 'Pass', 92, 0),
  ),
  ofModule('MODULE_ASSIGNED', 1102, '<b>Jonas Berg</b> chose % for you.'),
  other('JOURNEY_COMPLETED', 81, 'You finished the journey <b>First weeks at Nordwind</b>.', {
    journeyName: 'First weeks at Nordwind',
    points: 120,
  }),
  ofModule('CLASSROOM_INVITE', 1103, 'You have a place in %. See you in the training hall!', {
    status: 'Confirmed',
  }),
  ofPost('BUZZ_POST_CREATED', 1003, '<b>Lars Nygaard</b> posted in Offshore service.'),
  ofModule('MODULE_PUBLISHED', 1401, 'New for you: %'),
  ofTeam('TEAM_INVITATION', 5, 'Safety walk', '<b>Jonas Berg</b> invites you to the team %.'),
  ofModule('LIVE_CLASS_SCHEDULED', 1202, '% is live in three days. Bring your questions.'),
  other('CONTEST_AND_BADGES', 31, 'You earned the badge <b>Safety first</b>. Well done!'),
  ofModule('MODULE_REMINDER', 1101, 'Carry on where you stopped: %'),
  other('JOURNEY_ASSIGNED', 802, 'A new journey waits for you: <b>Licensed to climb</b>', {
    journeyId: 802,
    journeyName: 'Licensed to climb',
  }),
  ofPost(
    'BUZZ_POST_COMMENT_RECEIVED',
    1034,
    '<b>Jonas Berg</b> answered you: “Torque first, then the paint mark.”',
  ),
  other('OJT_ASSIGNED', 831, '<b>Sofia Marchetti</b> will go through <b>Hydraulic pitch check</b> with you.'),
  ofModule('CLASSROOM_BATCH_DETAIL_CHANGE', 1103, '% now starts at 8:30 in hall 2.', { status: 'Confirmed' }),
  ofModule('MOOC_MODULE_ASSIGNED', 1601, 'From a partner, for you: %', { moocPartnerId: 8 }),
  other('ASSIGN_SURVEY', 51, 'Two minutes for a better canteen? Take the survey.', { evaluationId: 51 }),
  ofModule('MODULE_PUBLISHED', 1801, 'New for you: %'),
  other('APPROVAL_REQUEST_STATUS', 61, 'Your request for <b>Crane licence, class B</b> was approved.'),
  ofPost(
    'BUZZ_POST_CREATED',
    504,
    '<b>Sofia Marchetti</b> shared an article: why we look at small cracks twice.',
  ),
  other('COACHING_ASSIGNED', 41, '<b>Jonas Berg</b> has written down what you talked about.'),
  ofModule('MODULE_ASSIGNED', 1301, '% is on your list now.'),
  other('CAREER_REQUEST_APPROVED', 21, 'Your career path to <b>Lead technician</b> is approved.'),
  ofTeam('TEAM_MEMBER_ACCEPTED', 4, 'First aiders', 'You’re in! Welcome to %.'),
  ofModule('CLASSROOM_BATCH_SPACE_AVAILABLE', 1103, 'A place has become free in %.'),
  ofPost('BUZZ_POST_COMMENT_RECEIVED', 1034, '<b>Ingrid Solheim</b> likes your picture, too.'),
  ofModule('MODULE_PUBLISHED', 1501, 'New for you: %'),
  other('CONTEST_AND_BADGES', 32, 'The <b>Winter quiz</b> has begun. Three rounds, one winner.'),
  other(
    'OJT_COMPLETE',
    833,
    'Your training <b>Torque wrench calibration</b> was evaluated.',
    ojt('Torque wrench calibration', 'Sofia Marchetti', 'Fail', 54, 16),
  ),
  ofModule('MODULE_UNENROLLED', 1401, 'You’re no longer enrolled in %.'),
  ofPost('BUZZ_POST_CREATED', 1006, '<b>Ingrid Solheim</b> posted in Offshore service.'),
  ofModule('MODULE_REMINDER', 1201, '% was due two days ago. There’s still time.'),
  ofTeam('TEAM_JOIN_REQUEST', 3, 'Blade repair circle', '<b>Rosa Lindholm</b> would like to join %.'),
  other('JOURNEY_COMPLETED', 83, 'You finished the journey <b>Safe on board</b>.', {
    journeyName: 'Safe on board',
    points: 60,
  }),
  ofModule('MODULE_PUBLISHED', 1701, 'New for you: %'),
  other('ASSIGN_SURVEY', 52, 'How was your first month? Tell us in five questions.', { evaluationId: 52 }),
  ofPost('BUZZ_POST_CREATED', 1021, '<b>Wei Chen</b> asks how to carry the converter up the tower.'),
  ofModule('MODULE_ASSIGNED', 1701, '% is on your list now.'),
  other('APPROVAL_REQUEST_STATUS', 62, 'Your request for <b>First aid, advanced</b> is with your manager.'),
  ofPost('BUZZ_POST_COMMENT_RECEIVED', 1012, '<b>Jonas Berg</b> answered you: “Good catch, thank you!”'),
  ofModule('MODULE_PUBLISHED', 1301, 'New for you: %'),
  other('CONTEST_AND_BADGES', 33, 'You earned the badge <b>Early bird</b>.'),
  ofModule('MODULE_PUBLISHED', 1102, 'New for you: %'),
  ofModule('MODULE_ASSIGNED', 1101, 'Welcome to Nordwind! Start with %.'),
];

/** The number of somebody’s latest wish to have skills rated. */
export const firstRequestOf = ({ userId }: Pick<Account, 'userId'>) => userId * 10;

function forManagers(manager: Account): Draft[] {
  const reportees = reporteesOf(manager.userId);
  if (reportees.length === 0) return [];
  const [first] = reportees;
  const fullName = `${first.firstName} ${first.lastName}`;
  return [
    other('VIEW_ENROLLED_REPORTEES', 91, `<b>${reportees.length} people</b> report to you now.`, {
      mappedOn: hoursAgo(1),
    }),
    other('ASSESSMENT_EVALUATION', 63, `<b>${fullName}</b> has answers for you to grade.`),
    other('REPORTEE_ASSESSMENT_REQUEST', 64, `<b>${fullName}</b> asks you to rate some skills.`, {
      skillAssessmentGroupId: firstRequestOf(first),
      reporteeDisplayName: fullName,
    }),
  ];
}

const MONTH = 30 * 24 * HOUR;

const forNewcomers = (): Draft[] => [
  other('JOURNEY_ASSIGNED', 803, 'A new journey waits for you: <b>Your first hundred days</b>', {
    journeyId: 803,
    journeyName: 'Your first hundred days',
  }),
];

const forStudents = (): Draft[] => [
  ofPost('BUZZ_POST_CREATED', 9, 'Mr Okafor shared the homework for Friday.'),
  ofPost('BUZZ_POST_COMMENT_RECEIVED', 8, '<b>Mr Okafor</b> answered your question about the experiment.'),
  ...Array.from({ length: 12 }, (_, week) =>
    ofPost('BUZZ_POST_CREATED', 20 + week, `Class 8b: the plan for week ${50 - week} is there.`),
  ),
];

function draftsFor(account: Account): Draft[] {
  const isNew = Date.now() - Date.parse(account.createdOn) < MONTH;
  if (isNew && account.dbPointer === 'Nordwind') return forNewcomers();
  if (account.dbPointer === 'Nordwind') return [...forManagers(account), ...forLearners()];
  return account.dbPointer === 'Lindenhof' ? forStudents() : [];
}

/** The app builds the id of career notifications itself when their push message was tapped. */
function idOf({ eventType, entityId }: Draft, userId: number, updatedOn: string): string {
  const time = updatedOn.split('.', 1)[0].replace(/\D/g, '');
  const isCareer = eventType === EventType.CAREER_REQUEST_APPROVED;
  return `${isCareer ? `razidero~${entityId}` : `notification~${userId}`}-${time}~${entityId}~${eventType}`;
}

export const newNotification = (draft: Draft, userId: number, updatedOn: string): Notification => ({
  notificationId: idOf(draft, userId, updatedOn),
  eventType: draft.eventType,
  entityId: draft.entityId,
  eventData: draft.eventData ?? {},
  notificationText: draft.text,
  isRead: false,
  updatedOn,
});

/** Seldom one at night, ever older, the newest five unread. */
const notificationsOf = (userId: number): Notification[] =>
  draftsFor(accountById(userId)!).map((draft, index) => ({
    ...newNotification(draft, userId, hoursAgo(0.2 + index * 3 + index ** 2 / 2)),
    isRead: index >= 5,
  }));

export const createNotifications = (): Map<number, Notification[]> =>
  new Map(accounts.now.map(({ userId }) => [userId, notificationsOf(userId)]));

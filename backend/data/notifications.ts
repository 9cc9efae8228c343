import { type Account, accountById, accounts, reporteesOf } from './accounts.ts';

/** The platform's numbers for what a notification is about. */
export const EventType = {
  CHAT: 1,
  BUZZ_POST_CREATED: 2,
  BUZZ_POST_COMMENT_RECEIVED: 3,
  ADOPTION: 4,
  VIEW_ENROLLED_REPORTEES: 5,
  ASSIGN_SURVEY: 6,
  REMINDER_STANDALONE_SURVEY: 7,
  ASSESSMENT_SCORECARD: 8,
  OJT_COMPLETE: 9,
  JOURNEY_COMPLETED: 10,
  CAREER_REQUEST_APPROVED: 11,
  CAREER_REQUEST_REJECTED: 12,
  CAREER_UPSKILLING_REQUEST: 13,
  REPORTEE_ASSESSMENT_REQUEST: 14,
  MODULE_ASSIGNED: 15,
  MODULE_PUBLISHED: 16,
  LIVE_CLASS_STARTED: 17,
} as const;

export interface Notification {
  notificationId: string;
  eventType: number;
  entityId: number;
  eventData: Record<string, unknown>;
  notificationText: string;
  isRead: boolean;
  updatedOn: string;
}

type Draft = [eventType: number, entityId: number, text: string, eventData?: Record<string, unknown>];

const moduleNews = (moduleId: number, moduleName: string, moduleType = 1) => ({
  moduleId,
  moduleName,
  moduleType,
});

const forLearners: Draft[] = [
  [
    EventType.MODULE_ASSIGNED,
    1102,
    '<b>Rescue from the nacelle</b> is on your list now.',
    moduleNews(1102, 'Rescue from the nacelle'),
  ],
  [
    EventType.BUZZ_POST_COMMENT_RECEIVED,
    1,
    '<b>Ingrid</b> commented on your post: “Great picture!”',
    { buzzPostId: 1, programId: 0 },
  ],
  [
    EventType.OJT_COMPLETE,
    71,
    'Your training <b>Yaw brake inspection</b> is complete.',
    {
      ojtName: 'Yaw brake inspection',
      conductedOn: new Date().toISOString(),
      conductedBy: 'Sofia Marchetti',
      result: 'Pass',
      score: 92,
    },
  ],
  [
    EventType.JOURNEY_COMPLETED,
    81,
    'You finished the journey <b>First weeks at Nordwind</b>.',
    { journeyName: 'First weeks at Nordwind', points: 120 },
  ],
  [
    EventType.MODULE_PUBLISHED,
    1401,
    'New: <b>Blade repair from the ground up</b>',
    moduleNews(1401, 'Blade repair from the ground up'),
  ],
  [
    EventType.MODULE_ASSIGNED,
    1701,
    '<b>Data protection in ten minutes</b> is due tomorrow.',
    moduleNews(1701, 'Data protection in ten minutes'),
  ],
  [
    EventType.BUZZ_POST_CREATED,
    2,
    '<b>Lars</b> posted in Offshore service.',
    { buzzPostId: 2, programId: 0 },
  ],
  [
    EventType.MODULE_PUBLISHED,
    1202,
    'Live on Thursday: <b>Ask the offshore doctor</b>',
    moduleNews(1202, 'Ask the offshore doctor', 2),
  ],
  [
    EventType.MODULE_ASSIGNED,
    1201,
    'Please finish <b>First aid refresher</b>. It was due two days ago.',
    moduleNews(1201, 'First aid refresher'),
  ],
  [EventType.BUZZ_POST_COMMENT_RECEIVED, 3, '<b>Wei</b> answered you.', { buzzPostId: 3, programId: 0 }],
  [
    EventType.MODULE_PUBLISHED,
    1801,
    'New: <b>Charts that tell the truth</b>',
    moduleNews(1801, 'Charts that tell the truth'),
  ],
  [
    EventType.MODULE_ASSIGNED,
    1101,
    'Welcome! Start with <b>Before you climb</b>.',
    moduleNews(1101, 'Before you climb'),
  ],
];

const forManagers = (manager: Account): Draft[] => {
  const reportees = reporteesOf(manager.userId).slice(0, 3);
  const names = reportees.map(({ firstName }) => firstName).join(', ');
  return reportees.length
    ? [
        [
          EventType.VIEW_ENROLLED_REPORTEES,
          1102,
          `${names} joined <b>Rescue from the nacelle</b>.`,
          {
            moduleId: 1102,
            moduleName: 'Rescue from the nacelle',
            userIds: reportees.map(({ userId }) => userId),
          },
        ],
      ]
    : [];
};

const draftsFor = (account: Account): Draft[] => {
  if (account.dbPointer === 'Nordwind') return [...forManagers(account), ...forLearners];
  if (account.dbPointer === 'Lindenhof') {
    return [
      [
        EventType.BUZZ_POST_CREATED,
        9,
        'Mr Okafor shared the homework for Friday.',
        { buzzPostId: 9, programId: 0 },
      ],
    ];
  }
  return [];
};

/** Every few hours one, the newest three unread. */
export const createNotifications = (): Map<number, Notification[]> =>
  new Map(
    accounts.now.map(({ userId }) => [
      userId,
      draftsFor(accountById(userId)!).map(
        ([eventType, entityId, notificationText, eventData = {}], index) => ({
          notificationId: `${eventType}~${entityId}~${userId}`,
          eventType,
          entityId,
          eventData,
          notificationText,
          isRead: index > 2,
          updatedOn: new Date(Date.now() - (index * 7 + 1) * 3_600_000).toISOString(),
        }),
      ),
    ]),
  );

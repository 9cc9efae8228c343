import type { notificationEventTypes } from '../../src/models/notificationEventTypes.ts';
import type { Account } from './accounts.ts';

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
  /** When it happened, if the app also shows that elsewhere. Without it, a time is made up. */
  happenedOn?: string;
}

/** The id of somebody’s newest request to have skills rated. */
export const firstRequestOf = ({ userId }: Pick<Account, 'userId'>) => userId * 10;

/** Ids in the platform's format: the app itself builds the id of a career notification that is tapped. */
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

import { type Change, fireRefreshEvents } from '../../core/events/refreshEvents';
import type { NotificationEntity } from '../../models/NotificationEntity';
import { notificationEventTypes as types } from '../../models/notificationEventTypes';
import { navigationRef } from '../navigation/navigationRef';

/**
 * What has changed for the user when a notification of this kind comes. All other kinds change nothing that
 * the app shows.
 */
const notificationChanges: Partial<Record<number, Change>> = {
  [types.MODULE_ASSIGNED]: 'enrolled',
  [types.MOOC_MODULE_ASSIGNED]: 'enrolled',
  [types.MODULE_UNENROLLED]: 'lostModule',
  [types.JOURNEY_ASSIGNED]: 'changedJourneys',
  [types.CLASSROOM_INVITE]: 'announcedBatch',
  [types.CLASSROOM_BATCH_DETAIL_CHANGE]: 'announcedBatch',
  [types.CLASSROOM_ENROLLMENT_CHANGE]: 'announcedBatch',
  [types.CLASSROOM_BATCH_SPACE_AVAILABLE]: 'announcedBatch',
  [types.CLASSROOM_BATCH_DELETION]: 'announcedBatch',
  [types.APPROVAL_REQUEST_STATUS]: 'announcedBatch',
  [types.CLASSROOM_BATCH_COMPLETION]: 'markedAttendance',
  [types.LIVE_CLASS_SCHEDULED]: 'announcedLiveClass',
  [types.LIVE_CLASS_STARTED]: 'announcedLiveClass',
  [types.ASSESSMENT_SCORECARD]: 'gradedAssignment',
  [types.OJT_COMPLETE]: 'movedOnInJourney',
  [types.JOURNEY_COMPLETED]: 'closedModule',
  [types.CAREER_REQUEST_APPROVED]: 'changedSkills',
  [types.CAREER_REQUEST_REJECTED]: 'changedSkills',
  [types.TEAM_INVITATION]: 'answeredByTeam',
  [types.TEAM_MEMBER_ACCEPTED]: 'answeredByTeam',
  [types.TEAM_MEMBER_REJECTED]: 'answeredByTeam',
  [types.VIEW_ENROLLED_REPORTEES]: 'changedReportees',
  [types.BUZZ_POST_CREATED]: 'announcedPost',
  [types.BUZZ_POST_COMMENT_RECEIVED]: 'announcedPost',
};

const queued = new Set<Change>();
let screenWhenQueued: string | undefined;

const frontScreen = () => (navigationRef.isReady() ? navigationRef.getCurrentRoute()?.key : undefined);

/** Reloads what has changed by a notification that somebody has tapped. */
export function fireNotificationChange({ eventType }: NotificationEntity) {
  const change = notificationChanges[eventType];
  if (!change) return;
  queued.delete(change);
  fireRefreshEvents(change);
}

/**
 * Remembers what has changed by a notification that has arrived. Reloaded at once, a list would change while
 * somebody reads it.
 */
export function queueNotificationChange({ eventType }: NotificationEntity) {
  const change = notificationChanges[eventType];
  if (!change) return;
  queued.add(change);
  screenWhenQueued = frontScreen();
}

/** Reloads what the queued changes affect, once another screen is in front. */
export function fireQueuedChanges() {
  if (queued.size === 0 || frontScreen() === screenWhenQueued) return;
  const changes = [...queued];
  queued.clear();
  fireRefreshEvents(...changes);
}

export const clearQueuedChanges = () => queued.clear();

import { AppHelper } from '../../core/AppHelper';
import { ActivityTypes } from '../../core/activityTypes';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import type { AjaxFailure } from '../../core/requests/AjaxCaller';
import { forThisSession } from '../../core/requests/forThisSession';
import { sendUsage, type UsageDelivery, usageAddress } from './sendUsage';
import { isPageLeft, whileOpen } from './whileOpen';

export interface QueuedAnswer {
  persistedOffline: true;
}

const QUEUED: QueuedAnswer = { persistedOffline: true };
const NOT_KEPT: AjaxFailure = { status: 0, statusText: 'The usage could not be kept', responseText: '' };

/**
 * Writes usage into the offline queue, which leaves it alone while `request` sends it. Rejects if that isn't possible.
 */
export async function queueUsage(delivery: UsageDelivery, request?: Promise<unknown>): Promise<QueuedAnswer> {
  const { record, hasOwnId, activityId, activityType, onSentFromQueue } = delivery;
  const queued = {
    serviceUrl: usageAddress(delivery),
    userName: AppHelper.getAppUser().userName,
    analyticsId: hasOwnId ? record.analyticsId : null,
    dataToSave: JSON.stringify(record),
    activityId,
    activityType,
  };
  const writing = OfflineHelper.persistAnalyticsData(queued, onSentFromQueue, request);
  if (!(await forThisSession(writing))) throw NOT_KEPT;
  delivery.onQueued?.();
  return QUEUED;
}

/** The queued record already has the time, which must count only once. */
const withoutTime = ({ record, ...rest }: UsageDelivery): UsageDelivery => ({
  ...rest,
  record: { ...record, actualTimeSpent: record.actualTimeSpent && 0 },
});

/** Queues usage, and gives the queue a moment to send it. */
export async function sendThroughQueue(delivery: UsageDelivery): Promise<unknown> {
  const { flag, hasOwnId, activityId, activityType } = delivery;
  let handleSent = () => {};
  const sent = new Promise<true>((resolve) => {
    handleSent = () => resolve(true);
  });
  const onSentFromQueue = (analyticsId: number) => {
    delivery.onSentFromQueue(analyticsId);
    handleSent();
  };
  try {
    await queueUsage({ ...delivery, onSentFromQueue });
  } catch (failure) {
    if (hasOwnId) return sendUsage(delivery);
    throw failure;
  }
  // Wait only until this usage has been sent, not for the rest of the queue.
  const replay = OfflineHelper.syncAnalytics(AppHelper.getAppUser(), activityId);
  if (await whileOpen(Promise.race([sent, replay]))) return null;
  // Send it directly, too, if it completes the activity, because the app is about to ask for points and the
  // certificate, or if a browser's page is being left, because the queue ends with it. Only a quiz waits: its
  // answers come first.
  const isUrgent = hasOwnId && (isPageLeft() || flag === 'true');
  if (!isUrgent || activityType === ActivityTypes.QUIZ) return QUEUED;
  let isLate = false;
  const request = sendUsage(withoutTime(delivery), () => isLate);
  const reply = await whileOpen(request.catch(() => undefined));
  isLate = true;
  return reply === undefined ? QUEUED : reply;
}

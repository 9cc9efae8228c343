import { AppHelper } from '../../core/AppHelper';
import { ActivityTypes } from '../../core/activityTypes';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import { cannotSendNow } from '../../core/requests/failures';
import { queueUsage, sendThroughQueue } from './queueUsage';
import { sendUsage, type UsageDelivery, usageAddress } from './sendUsage';
import { whileOpen } from './whileOpen';

/** A quiz must not count as completed before its answers arrive. */
const waitsForAnswers = async ({ activityType, activityId, flag }: UsageDelivery) =>
  activityType === ActivityTypes.QUIZ &&
  flag === 'true' &&
  (await whileOpen(OfflineHelper.isQuizQueued(activityId))) !== false;

/** Whether the server would treat the usage as the newest of its activity. */
async function isNewest(delivery: UsageDelivery) {
  const visited = { ...delivery, ...delivery.record, serviceUrl: usageAddress(delivery) };
  return !(await whileOpen(OfflineHelper.isBehindQueue(visited)));
}

/**
 * Usage goes straight to the server if its visit has an id of its own and nothing of its activity is queued. Otherwise,
 * it is queued first and sent from there. Rejects with the failure if neither works.
 */
export async function deliverUsage(delivery: UsageDelivery): Promise<unknown> {
  if (!AppHelper.getAppUser().allowOffline()) return sendUsage(delivery);
  if (!AppHelper.getOnlineStatus() || (await waitsForAnswers(delivery))) return queueUsage(delivery);
  // A browser's page that closes has no time for the queue.
  const goesStraight = delivery.hasOwnId && (delivery.isPageClosing || (await isNewest(delivery)));
  if (!goesStraight) return sendThroughQueue(delivery);
  try {
    return await sendUsage(delivery);
  } catch (failure) {
    // Queue it even if the session has ended: the queue is sent at the next sign-in.
    if (!cannotSendNow(failure)) throw failure;
    return queueUsage(delivery);
  }
}

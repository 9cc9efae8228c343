import { AppHelper } from '../../core/AppHelper';
import { ActivityTypes } from '../../core/activityTypes';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import { cannotSendNow } from '../../core/requests/failures';
import { forThisSession } from '../../core/requests/forThisSession';
import { isSamePerson } from '../../core/session/session';
import { inTime } from './inTime';
import { queueUsage, sendThroughQueue } from './queueUsage';
import { sendUsage, type UsageDelivery, usageAddress } from './sendUsage';
import { whileOpen } from './whileOpen';

/** A quiz must not count as completed before its answers arrive. */
async function waitsForAnswers({ activityType, activityId, flag }: UsageDelivery) {
  if (activityType !== ActivityTypes.QUIZ || flag !== 'true') return false;
  // If the queue can't say so in time, it may have answers.
  return (await whileOpen(OfflineHelper.isQuizQueued(activityId))) ?? true;
}

/** Whether the server would treat the usage as the newest of its activity. */
async function isNewest(delivery: UsageDelivery) {
  const visited = { ...delivery, ...delivery.record, serviceUrl: usageAddress(delivery) };
  return !(await whileOpen(OfflineHelper.isBehindQueue(visited)));
}

/**
 * Sends usage straight to the server. On a silent line, people wait no longer than for the queue: then the usage is
 * queued, too, until the request has ended.
 */
async function sendStraight(delivery: UsageDelivery): Promise<unknown> {
  const user = AppHelper.getAppUser();
  let isLate = false;
  const request = sendUsage(delivery, () => isLate);
  // Queue it even if the session has ended: the queue is sent at the next sign-in. But if somebody else has signed in,
  // it would be sent as theirs.
  const queue = (underWay?: Promise<unknown>) =>
    isSamePerson(user, AppHelper.getAppUser()) ? queueUsage(delivery, underWay) : request;
  try {
    const reply = await inTime(request);
    if (reply !== undefined) return reply;
    // An alert about a late failure would come in the middle of something else.
    isLate = true;
    const queued = queue(request);
    // Whichever works first is enough: in browsers, the queue's database may load for longer than the server takes to
    // reply.
    return await Promise.any([queued, request]).catch(() => request);
  } catch (failure) {
    if (!cannotSendNow(failure)) throw failure;
    return queue();
  }
}

async function deliver(delivery: UsageDelivery): Promise<unknown> {
  if (!AppHelper.getAppUser().allowOffline()) return sendUsage(delivery);
  if (!AppHelper.getOnlineStatus() || (await waitsForAnswers(delivery))) return queueUsage(delivery);
  // A browser's page that closes has no time for the queue.
  const goesStraight = delivery.hasOwnId && (delivery.isPageClosing || (await isNewest(delivery)));
  return goesStraight ? sendStraight(delivery) : sendThroughQueue(delivery);
}

/**
 * Usage goes straight to the server if its visit has an id of its own and nothing of its activity is queued. Otherwise,
 * it is queued first and sent from there. Rejects with the failure if neither works. Never settles after a logout.
 */
export const deliverUsage = (delivery: UsageDelivery) => forThisSession(deliver(delivery));

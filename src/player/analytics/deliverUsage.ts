import { AppHelper } from '../../core/AppHelper';
import { ActivityTypes } from '../../core/activityTypes';
import { textToBase64 } from '../../core/lib/base64';
import { parseJson } from '../../core/lib/parseJson';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import type { AjaxFailure } from '../../core/requests/AjaxCaller';
import { forThisSession } from '../../core/requests/forThisSession';
import { requestText } from '../../core/requests/request';
import { sendKeepalive } from '../../core/requests/sendKeepalive';
import { throwIfStatusFalse } from '../../core/requests/throwIfRefused';
import { appState } from '../../platform/appState';
import { deviceInfo } from '../../platform/device';
import { sendQueuedProgress } from './sendQueuedProgress';
import type { usageRecord } from './usageRecord';

interface UsageDelivery {
  record: ReturnType<typeof usageRecord>;
  /** "true" or "false" */
  flag: string;
  activityId: number;
  activityType: number;
  moduleId?: number;
  isHostedModule?: boolean;
  /** The learner is leaving the app: its page may close before a normal request ends. */
  isLeavingApp?: boolean;
  /** Given while `record` has the id of an earlier visit. Resolves with null if there is no other one now. */
  findOwnId?: () => Promise<number | null>;
}

export interface QueuedAnswer {
  persistedOffline: true;
}

const NOT_KEPT: AjaxFailure = { status: 0, statusText: 'The usage could not be kept', responseText: '' };

export function usageAddress({
  moduleId,
  isHostedModule,
}: Pick<UsageDelivery, 'moduleId' | 'isHostedModule'>) {
  const query = moduleId
    ? `?isHostedModule=${isHostedModule === true}&moduleId=${encodeURIComponent(moduleId)}`
    : '';
  return AppHelper.getApiUrl(`api/activity/updateAnalytics${query}`);
}

async function queue(delivery: UsageDelivery): Promise<QueuedAnswer> {
  const { record, activityId, activityType } = delivery;
  const isKept = await OfflineHelper.persistAnalyticsData({
    serviceUrl: usageAddress(delivery),
    userName: AppHelper.getAppUser().userName,
    analyticsId: record.analyticsId,
    dataToSave: JSON.stringify(record),
    activityId,
    activityType,
  });
  if (!isKept) throw NOT_KEPT;
  return { persistedOffline: true };
}

async function send(delivery: UsageDelivery) {
  const request = {
    serviceUrl: usageAddress(delivery),
    parameterString: JSON.stringify(delivery.record),
    headers: [{ name: 'authToken', value: textToBase64(delivery.flag) }],
  };
  if (delivery.isLeavingApp && deviceInfo.isBrowser) {
    try {
      return await sendKeepalive(request);
    } catch (failure) {
      // A failure without a status comes from the browser itself. A normal request may still work.
      if ((failure as AjaxFailure).status) throw failure;
    }
  }
  return requestText({ ...request, failSilentlyOffline: true });
}

/**
 * Resolves with "left" if the learner leaves the app before the answer is there, and never after a logout: the
 * record would be queued or sent in the name of the next person.
 */
const unlessLeft = <Answer>(asked: Promise<Answer>) =>
  forThisSession(
    new Promise<Answer | 'left'>((resolve) => {
      const stopListening = appState.subscribe((state) => {
        if (state === 'background') settle('left');
      });
      const settle = (answer: Answer | 'left') => {
        stopListening();
        resolve(answer);
      };
      void asked.then(settle);
    }),
  );

const isBehindOlder = (delivery: UsageDelivery, isTried: boolean) =>
  OfflineHelper.isUsageQueued({ ...delivery, serviceUrl: usageAddress(delivery) }, isTried);

/**
 * Sends older usage of the activity first: the server takes what comes last for the newest. Resolves with null if
 * the record has to be queued behind it. A completion never has to, as the server may not answer the older usage at
 * all, nor does a browser's page that may be closing.
 */
async function afterOlder(delivery: UsageDelivery): Promise<UsageDelivery | null> {
  const { activityId, flag, isLeavingApp } = delivery;
  if ((isLeavingApp && deviceInfo.isBrowser) || !(await isBehindOlder(delivery, false))) return delivery;
  const sent = isLeavingApp ? 'left' : await unlessLeft(sendQueuedProgress(activityId));
  if (sent === 'left' && deviceInfo.isBrowser) return { ...delivery, isLeavingApp: true };
  const hasToWait = flag !== 'true' && (sent === 'left' || (await isBehindOlder(delivery, true)));
  return hasToWait ? null : delivery;
}

/**
 * Puts the visit's own id into the record. Resolves with null if the record has to be queued instead. A
 * browser's page that may be closing has no time for either: under the old id, at least this visit is saved.
 */
async function withOwnId(delivery: UsageDelivery): Promise<UsageDelivery | null> {
  const { record, isLeavingApp, findOwnId } = delivery;
  if (!findOwnId) return delivery;
  const analyticsId = isLeavingApp ? 'left' : await unlessLeft(findOwnId());
  if (analyticsId === 'left') return deviceInfo.isBrowser ? { ...delivery, isLeavingApp: true } : null;
  return analyticsId ? { ...delivery, record: { ...record, analyticsId } } : null;
}

/** A quiz must not count as completed before its answers arrive. */
const waitsForAnswers = async ({ activityType, activityId, flag }: UsageDelivery) =>
  activityType === ActivityTypes.QUIZ && flag === 'true' && (await OfflineHelper.isQuizQueued(activityId));

/**
 * Sends one usage record to the server, or queues it if the learner may work offline. Rejects with the
 * failure object if neither works.
 */
export async function deliverUsage(delivery: UsageDelivery): Promise<QueuedAnswer | unknown> {
  const canQueue = Boolean(AppHelper.getAppUser().allowOffline());
  if (canQueue && (!AppHelper.getOnlineStatus() || (await waitsForAnswers(delivery)))) {
    return queue(delivery);
  }
  const next = canQueue ? await afterOlder(delivery) : delivery;
  const own = next && canQueue ? await withOwnId(next) : next;
  if (!own) return queue(delivery);
  try {
    const answer = parseJson(await send(own)) ?? null;
    // A bare "false" may only say that the activity is not completed yet.
    throwIfStatusFalse(answer);
    return answer;
  } catch (failure) {
    const hadNoAnswer = (failure as AjaxFailure).status === 0;
    if (canQueue && hadNoAnswer) return queue(own);
    throw failure;
  }
}

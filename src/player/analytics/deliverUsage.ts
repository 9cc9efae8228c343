import { AppHelper } from '../../core/AppHelper';
import { ActivityTypes } from '../../core/activityTypes';
import { textToBase64 } from '../../core/lib/base64';
import { parseJson } from '../../core/lib/parseJson';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import type { AjaxFailure } from '../../core/requests/AjaxCaller';
import { refuseFailed } from '../../core/requests/refuseNo';
import { requestText } from '../../core/requests/request';
import { sendPastTheEnd } from '../../core/requests/sendPastTheEnd';
import { deviceInfo } from '../../platform/device';
import type { usageRecord } from './usageRecord';

export interface UsageDelivery {
  record: ReturnType<typeof usageRecord>;
  /** "true" or "false" */
  flag: string;
  activityId: number;
  activityType: number;
  moduleId?: number;
  isHostedModule?: boolean;
  /** The learner is leaving the app: its page may close before a normal request ends. */
  isLeavingApp?: boolean;
}

export interface QueuedAnswer {
  persistedOffline: true;
}

const NOT_KEPT: AjaxFailure = { status: 0, statusText: 'The usage could not be kept', responseText: '' };

function addressOf({ moduleId, isHostedModule }: UsageDelivery) {
  const query = moduleId
    ? `?isHostedModule=${isHostedModule === true}&moduleId=${encodeURIComponent(moduleId)}`
    : '';
  return AppHelper.getApiUrl(`api/activity/updateAnalytics${query}`);
}

async function queue(delivery: UsageDelivery, dataToSave: string): Promise<QueuedAnswer> {
  const { record, activityId, activityType } = delivery;
  const isKept = await OfflineHelper.persistAnalyticsData({
    serviceUrl: addressOf(delivery),
    userName: AppHelper.getAppUser().userName,
    analyticsId: record.analyticsId,
    dataToSave,
    activityId,
    activityType,
  });
  if (!isKept) throw NOT_KEPT;
  return { persistedOffline: true };
}

async function send(delivery: UsageDelivery, parameterString: string) {
  const request = {
    serviceUrl: addressOf(delivery),
    parameterString,
    headers: [{ name: 'authToken', value: textToBase64(delivery.flag) }],
  };
  if (delivery.isLeavingApp && deviceInfo.isBrowser) {
    try {
      return await sendPastTheEnd(request);
    } catch (failure) {
      // A failure without a status comes from the browser itself. A normal request may still work.
      if ((failure as AjaxFailure).status) throw failure;
    }
  }
  return requestText({ ...request, failSilentlyOffline: true });
}

/** A quiz must not count as completed before its answers arrive. */
const waitsForAnswers = async ({ activityType, activityId, flag }: UsageDelivery) =>
  activityType === ActivityTypes.QUIZ && flag === 'true' && (await OfflineHelper.isQuizQueued(activityId));

/**
 * Sends one usage record to the server, or queues it if the learner may work offline. Rejects with the
 * failure object if neither works.
 */
export async function deliverUsage(delivery: UsageDelivery): Promise<QueuedAnswer | unknown> {
  const dataToSave = JSON.stringify(delivery.record);
  const canQueue = Boolean(AppHelper.getAppUser().allowOffline());
  if (canQueue && (!AppHelper.getOnlineStatus() || (await waitsForAnswers(delivery)))) {
    return queue(delivery, dataToSave);
  }
  try {
    const answer = parseJson(await send(delivery, dataToSave)) ?? null;
    // A bare "false" may only say that the activity is not completed yet.
    refuseFailed(answer);
    return answer;
  } catch (failure) {
    const hadNoAnswer = (failure as AjaxFailure).status === 0;
    if (canQueue && hadNoAnswer) return queue(delivery, dataToSave);
    throw failure;
  }
}

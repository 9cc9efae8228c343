import { AppHelper } from '../../core/AppHelper';
import { textToBase64 } from '../../core/lib/base64';
import { parseJson } from '../../core/lib/parseJson';
import { hasReply } from '../../core/requests/failures';
import { requestText } from '../../core/requests/request';
import { sendKeepalive } from '../../core/requests/sendKeepalive';
import { throwIfStatusFalse } from '../../core/requests/throwIfRefused';
import type { usageRecord } from './usageRecord';
import { noteUsage } from './usageUnderWay';
import { isPageLeft } from './whileOpen';

export interface UsageDelivery {
  record: ReturnType<typeof usageRecord>;
  /** "true" or "false" */
  flag: string;
  activityId: number;
  activityType: number;
  moduleId?: number;
  isHostedModule?: boolean;
  /** Only the queue names the module, to find a partner's activity: the server gets the usage without it. */
  isSentWithoutModule?: boolean;
  /** Whether the id in `record` is that of this visit: usage under another one replaces that of an earlier visit. */
  hasOwnId: boolean;
  /** A browser's page is being left, and may close before a normal request ends. */
  isPageClosing: boolean;
  /** Called once the usage is in the queue, which keeps the order of what follows. */
  onQueued?: () => void;
  /** Called with the id under which the queue has sent the usage: the visit continues under it. */
  onSentFromQueue: (analyticsId: number) => void;
}

export function usageAddress({ moduleId, isHostedModule }: Partial<UsageDelivery>) {
  const query = moduleId
    ? `?isHostedModule=${isHostedModule === true}&moduleId=${encodeURIComponent(moduleId)}`
    : '';
  return AppHelper.getApiUrl(`api/activity/updateAnalytics${query}`);
}

async function send(delivery: UsageDelivery, isLate: () => boolean): Promise<unknown> {
  const request = {
    serviceUrl: usageAddress(delivery.isSentWithoutModule ? {} : delivery),
    parameterString: JSON.stringify(delivery.record),
    headers: [{ name: 'authToken', value: textToBase64(delivery.flag) }],
  };
  const sendNormally = () =>
    requestText({ ...request, failSilentlyOffline: true, suppressEvents: isLate, outlivesSession: true });
  const sessionEnd = AppHelper.getSessionEnd();
  const reply =
    delivery.isPageClosing || isPageLeft()
      ? await sendKeepalive({ ...request, outlivesSession: true }).catch((failure) => {
          // A failure without a status comes from the browser itself. A normal request may still work, but after a
          // logout, it would be sent in the name of the next person.
          if (hasReply(failure) || sessionEnd.aborted) throw failure;
          return sendNormally();
        })
      : await sendNormally();
  const answer = parseJson(reply) ?? null;
  // A bare "false" may only say that the activity is not completed yet.
  throwIfStatusFalse(answer);
  return answer;
}

/**
 * Sends usage straight to the server, and resolves with its reply, even after a logout: it may be queued, too. Once
 * `isLate` returns true, no app-wide alert reports a failure.
 */
export function sendUsage(delivery: UsageDelivery, isLate = () => false): Promise<unknown> {
  const request = send(delivery, isLate);
  noteUsage(delivery.activityId, request);
  return request;
}

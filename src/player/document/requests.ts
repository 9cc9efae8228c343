import { AppHelper } from '../../core/AppHelper';
import { ActivityTypes } from '../../core/activityTypes';
import { parseJson } from '../../core/lib/parseJson';
import { readList, readNumber } from '../../core/lib/readValues';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import { getJson } from '../../core/requests/request';
import { Activity } from '../../models/activity/Activity';
import type { ActivityAddress } from '../ActivityLoader';
import { DocumentActivity, type DocumentActivityRecord } from './DocumentActivity';

function urlOf({ activityId, moduleId, isHostedModule }: ActivityAddress) {
  const activity = new Activity({ activityId, activityType: ActivityTypes.DIGITAL_WHITEBOARD });
  return AppHelper.getApiUrl(activity.getApiMethodByActivityType(isHostedModule, moduleId));
}

/** Opens a visit to a document. Rejects also when it has no pages. */
export async function getDocumentActivityDetails(address: ActivityAddress): Promise<DocumentActivity> {
  const user = AppHelper.getAppUser();
  const record = await getJson<DocumentActivityRecord | null>(urlOf(address), {
    userName: user.userName,
    isOfflineEnabled: user.allowOffline(),
    failSilentlyOffline: true,
  });
  const details = record && new DocumentActivity(record);
  if (!details?.convertedPagesInfo.length) throw new Error('The document has no pages');
  return details;
}

const MINUTE = 60_000;

/** Adds a visit to the answer kept for offline reading, which would otherwise open as it was then. */
export async function keepVisit(address: ActivityAddress, usage: number[], isComplete: boolean) {
  const user = AppHelper.getAppUser();
  if (!user?.allowOffline()) return;
  try {
    const url = urlOf(address);
    const kept = parseJson(await OfflineHelper.retrievePersistedDataForUser(user.userName, url));
    if (!kept) return;
    const usageAnalytics = [...readList(kept.usageAnalytics), JSON.stringify(usage)];
    const minutes = usage.reduce((sum, time) => sum + time, 0) / MINUTE;
    const record = {
      ...kept,
      usageAnalytics,
      cumulativeTimeSpent: readNumber(kept.cumulativeTimeSpent, 0) + minutes,
      isComplete: kept.isComplete || isComplete,
    };
    await OfflineHelper.persistDataForUser(user.userName, url, JSON.stringify(record));
  } catch {
    // Without a store there is no offline reading either.
  }
}

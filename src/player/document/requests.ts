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

/** Loads a document, which starts a visit on the server. Rejects if it has no pages. */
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

/**
 * Adds this visit to the document's record that is stored for offline use. Otherwise the next visit offline
 * would start from the old progress.
 */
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
    // If the store fails, nothing can be read offline anyway.
  }
}

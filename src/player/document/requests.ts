import { AppHelper } from '../../core/AppHelper';
import { ActivityTypes } from '../../core/activityTypes';
import { readList, readNumber, readRecords } from '../../core/lib/readValues';
import { updateCachedReply } from '../../core/requests/replyCache';
import { Activity } from '../../models/activity/Activity';
import type { ActivityAddress } from '../ActivityLoader';
import { getFileDetails } from '../getFileDetails';
import { DocumentActivity, type DocumentActivityRecord } from './DocumentActivity';

function urlOf({ activityId, moduleId, isHostedModule }: ActivityAddress) {
  const activity = new Activity({ activityId, activityType: ActivityTypes.DIGITAL_WHITEBOARD });
  return AppHelper.getApiUrl(activity.getApiMethodByActivityType(isHostedModule, moduleId));
}

/** Loads a document, which starts a visit on the server. Rejects if it has no pages. */
export async function getDocumentActivityDetails(address: ActivityAddress): Promise<DocumentActivity> {
  const record = await getFileDetails<DocumentActivityRecord>(
    urlOf(address),
    ({ convertedPagesInfo }) => readRecords(convertedPagesInfo)[0]?.pageUrl,
  );
  const details = record && new DocumentActivity(record);
  if (!details?.convertedPagesInfo.length) throw new Error('The document has no pages');
  return details;
}

/** Takes earlier visits out of the document's record that is stored for offline use. */
export const forgetReading = (address: ActivityAddress) =>
  updateCachedReply<DocumentActivityRecord>(urlOf(address), (kept) => ({
    ...kept,
    usageAnalytics: [],
    cumulativeTimeSpent: 0,
    isComplete: false,
  }));

const MINUTE = 60_000;

/**
 * Adds this visit to the document's record that is stored for offline use. Otherwise the next visit offline
 * would start from the old progress.
 */
export const keepVisit = (address: ActivityAddress, usage: number[], isComplete: boolean) =>
  updateCachedReply<DocumentActivityRecord>(urlOf(address), (kept) => ({
    ...kept,
    usageAnalytics: [...readList<string>(kept.usageAnalytics), JSON.stringify(usage)],
    cumulativeTimeSpent:
      readNumber(kept.cumulativeTimeSpent, 0) + usage.reduce((sum, time) => sum + time, 0) / MINUTE,
    isComplete: kept.isComplete || isComplete,
  }));

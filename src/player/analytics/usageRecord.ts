import { AppHelper } from '../../core/AppHelper';
import { StorageHelper } from '../../core/storage/StorageHelper';

/** What a player reports about the visit so far. */
export interface ActivityUsage {
  /** Anything that converts to JSON; "" without item data. */
  metaData?: unknown;
  /** This save completes the activity. */
  markComplete?: boolean;
  isXAPI?: boolean | null;
  lrsConfig?: object | null;
  [field: string]: unknown;
}

interface Visit {
  analyticsId: number;
  closingActivity: boolean;
  /** Milliseconds; left out where time is not measured. */
  actualTimeSpent?: number | null;
}

export const completionFlag = ({ markComplete }: ActivityUsage) => String(markComplete === true);

function encipher(text: string) {
  const { KEY, IV } = AppHelper.EncryptionConstants;
  return StorageHelper.getEncryptedValue(KEY, IV, text);
}

/**
 * The record as the server expects it. When queued records are sent later, the app reads the completion flag
 * from `analyticsMeta`, before the "+".
 */
export function usageRecord(usage: ActivityUsage, { analyticsId, closingActivity, actualTimeSpent }: Visit) {
  const { metaData, isXAPI, lrsConfig } = usage;
  const itemText = metaData === '' ? '' : JSON.stringify(metaData);
  return {
    analyticsId,
    metaData: itemText,
    isAccessedOnline: AppHelper.getOnlineStatus(),
    closingActivity,
    isXAPI: isXAPI ?? false,
    lrsConfig: lrsConfig ?? {},
    analyticsMeta: encipher(`${completionFlag(usage)}+${Date.now()}`),
    trackingMetadata: itemText ? encipher(itemText) : '',
    actualTimeSpent,
  };
}

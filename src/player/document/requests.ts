import { AppHelper } from '../../core/AppHelper';
import { ActivityTypes } from '../../core/activityTypes';
import { MethodTypes } from '../../core/requests/AjaxCaller';
import { requestJson } from '../../core/requests/request';
import { Activity } from '../../models/activity/Activity';
import { DocumentActivity, type DocumentActivityRecord } from './DocumentActivity';

/** Opens a visit to a document. Rejects also when it has no pages. */
export async function getDocumentActivityDetails(
  activityId: number,
  isHostedModule: boolean,
  moduleId: number,
): Promise<DocumentActivity> {
  const activity = new Activity({ activityId, activityType: ActivityTypes.DIGITAL_WHITEBOARD });
  const user = AppHelper.getAppUser();
  const record = await requestJson<DocumentActivityRecord | null>({
    serviceUrl: AppHelper.getApiUrl(activity.getApiMethodByActivityType(isHostedModule, moduleId)),
    callType: MethodTypes.GET,
    userName: user.userName,
    isOfflineEnabled: user.allowOffline(),
    failSilentlyOffline: true,
  });
  const details = record && new DocumentActivity(record);
  if (!details?.convertedPagesInfo.length) throw new Error('The document has no pages');
  return details;
}

import { AppHelper } from '../../core/AppHelper';
import { MethodTypes } from '../../core/requests/AjaxCaller';
import { requestText } from '../../core/requests/request';

export const NotificationHelper = {
  /** Deletes one entry of the notification centre. */
  dismissNotification: (notificationId: string): Promise<string> =>
    requestText({
      serviceUrl: AppHelper.getApiUrl(`api/user/deleteNotification/${encodeURIComponent(notificationId)}`),
      callType: MethodTypes.POST,
    }),
};

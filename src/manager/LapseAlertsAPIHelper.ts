import { AppHelper } from '../core/AppHelper';
import { urlPart } from '../core/lib/urlPart';
import { expectReply } from '../core/requests/expectReply';
import { getJson, requestText } from '../core/requests/request';
import type { Lapse } from './getLapseData';

const alertUrl = (path: string) =>
  AppHelper.getMicroServiceUrl(AppHelper.getHeilaindDaAlertsApiUrl(), `api/alert/${path}`);

/** Requests to a service of one client, which reports defects in parcel deliveries. */
export const LapseAlertsAPIHelper = {
  getAlertByUserName: () =>
    expectReply(
      getJson<{ data?: unknown[] } | null>(
        alertUrl(`getAlertByUserName?userName=${urlPart(AppHelper.getAppUser().userName)}`),
      ),
    ),

  /** Reports to the service which delivery defects the person has seen. */
  trackNotifications(lapses: readonly Lapse[]) {
    const { userName } = AppHelper.getAppUser();
    const records = lapses.map(
      ({ key, title, description, date, dateWithTime, dateWithType, deliveryStationCode }) => ({
        userName,
        dateWithType,
        date,
        rowData: { userName, title, description, type: key, dateWithTime, deliveryStationCode },
      }),
    );
    return requestText({
      serviceUrl: alertUrl('TrackNotifications'),
      parameterString: JSON.stringify(records),
    });
  },
};

import { notAllowed } from '../router.ts';
import { memberRoute } from '../sessions.ts';

const API = '/svc/heilaind-alerts/api/alert';
const DAY = 86_400_000;

/** Counters of delivery defects, day by day, the newest first. */
const counts = [
  { total_bad_scans: 4, tsdbnr: 1, hygiene_issue: 1 },
  { total_bad_scans: 4, tsdbnr: 0, hygiene_issue: 1 },
  { total_bad_scans: 3, tsdbnr: 0, hygiene_issue: 0 },
  { total_bad_scans: 2, tsdbnr: 0, hygiene_issue: 0 },
];

/** One client's reports on its delivery staff. */
export const lapseRoutes = [
  memberRoute('GET', `${API}/getAlertByUserName`, ({ query }, me) => {
    if (query.get('userName') !== me.userName) throw notAllowed();
    return {
      data: counts.map((counters, daysAgo) => {
        const date = new Date(Date.now() - (daysAgo + 1) * DAY).toISOString().slice(0, 10);
        return {
          fileName: `${date.replaceAll('-', '')}_183000_station`,
          rowData: { ...counters, delivery_station_code: 'HH1', dsr: 98, rep_date: date },
        };
      }),
    };
  }),
  memberRoute('POST', `${API}/TrackNotifications`, () => ({ status: true })),
];

import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { notificationEventTypes } from '../../models/notificationEventTypes';
import { opensScreen } from '../../shell/notifications/opensScreen';

const navigateToReporteeTree = opensScreen('MY_REPORTEE_WEB_VIEW', () => ({
  postMessageType: 'reportview-data-response',
  pageToLoad: 'coaching_tree',
  kpiConfiguration: { ...AppHelper.getAppUser().getKPIConfig() },
  isFromReporteeTree: true,
  headerTitle: CurrentLanguage.Language.myReportees.myCoachingCircle,
}));

const navigateToCoachingList = opensScreen('COACHING_LIST_VIEW');

export const notificationHandlers = {
  [notificationEventTypes.COACHING_CIRCLE]: navigateToReporteeTree,
  [notificationEventTypes.COACHING_ASSIGNED]: navigateToCoachingList,
};

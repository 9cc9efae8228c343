import { AppEvents } from '../../core/events/AppEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showSnackbar } from '../../core/notices';
import { notificationEventTypes } from '../../models/notificationEventTypes';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { type NotificationHandler, registry } from '../../shell/registry';
import { getReporteeAssessmentData } from './getReporteeAssessmentData';

/** Somebody else may have answered the request meanwhile. */
const navigateToPendingReporteeRequest: NotificationHandler = async (
  { eventData },
  { navigation },
  callback,
) => {
  const { skillAssessmentGroupId, reporteeDisplayName } = eventData;
  let pending: Awaited<ReturnType<typeof getReporteeAssessmentData>>;
  try {
    pending = await getReporteeAssessmentData({ skillAssessmentGroupId });
  } catch {
    showSnackbar({ text: CurrentLanguage.Language.common.alert.somethingWentWrong });
    return;
  }
  if (!pending) return;
  const isAnswered = pending.items?.length === 0;
  if (isAnswered || registry.isBuilt('SKILL_RATING_LIST_VIEW')) callback();
  if (isAnswered) {
    AppEvents.fire('notification:invalid');
    return;
  }
  navigateToScreen(navigation, RouteNames.SKILL_RATING_LIST_VIEW, {
    isFromNotification: true,
    isManagerView: true,
    headerTitle: reporteeDisplayName,
    skillAssessmentGroupId,
  });
};

export const notificationHandlers = {
  [notificationEventTypes.REPORTEE_ASSESSMENT_REQUEST]: navigateToPendingReporteeRequest,
};

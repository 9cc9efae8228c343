import { AppEvents } from '../../core/events/AppEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showSnackbar } from '../../core/notices';
import { withOwnWrites } from '../../core/requests/ownWrites';
import { notificationEventTypes } from '../../models/notificationEventTypes';
import { markPlace } from '../../shell/navigation/markPlace';
import { RouteNames } from '../../shell/RouteNames';
import type { NotificationHandler } from '../../shell/registry';
import { noticeIfSlow } from '../../ui/dialogs/noticeIfSlow';
import { AssessmentRequestStatus } from './AssessmentRequestStatus';
import { getReporteeAssessmentData, REQUESTS } from './getReporteeAssessmentData';

/** Opens the reportee's request, unless it has already been answered. */
const navigateToPendingReporteeRequest: NotificationHandler = async (
  { eventData },
  { navigation },
  callback,
) => {
  const { skillAssessmentGroupId, reporteeDisplayName } = eventData;
  const isStillHere = markPlace();
  let pending: Awaited<ReturnType<typeof getReporteeAssessmentData>>;
  try {
    pending = await noticeIfSlow(getReporteeAssessmentData({ skillAssessmentGroupId }));
  } catch {
    showSnackbar({ text: CurrentLanguage.Language.common.alert.somethingWentWrong });
    return;
  }
  if (!pending) return;
  callback();
  const requests = pending.items && withOwnWrites(REQUESTS, pending.items);
  if (requests?.every(({ status }) => status === AssessmentRequestStatus.COMPLETED)) {
    AppEvents.fire('notification:invalid');
    return;
  }
  if (!isStillHere()) return;
  navigation.navigate(RouteNames.SKILL_RATING_LIST_VIEW, {
    isFromNotification: true,
    isManagerView: true,
    headerTitle: reporteeDisplayName,
    skillAssessmentGroupId,
  });
};

export const notificationHandlers = {
  [notificationEventTypes.REPORTEE_ASSESSMENT_REQUEST]: navigateToPendingReporteeRequest,
};

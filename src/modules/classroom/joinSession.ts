import { AppHelper } from '../../core/AppHelper';
import { LearningPartnerTables } from '../../core/editions/LearningPartnerTables';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { showAlert } from '../../core/notices';
import type { ClassRoomSession } from '../../models/classroom/ClassRoomSession';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { openLink } from '../../ui/openLink';

const { ZOOM, MS_TEAMS, KORVAL_LIVE_V2 } = LearningPartnerTables.Partners;
const PARTNERS_THAT_NEED_EMAIL: unknown[] = [ZOOM, MS_TEAMS];

/** Opens the online meeting of a session. */
export function joinSession({ liveProviderDetail, joinUrl }: ClassRoomSession, navigation: Navigation) {
  const { providerType, providerMeetingId } = liveProviderDetail;
  if (providerType === KORVAL_LIVE_V2) {
    navigateToScreen(navigation, RouteNames.JOIN_SESSION_ROUTE_VIEW, {
      providerSessionId: providerMeetingId,
    });
    return;
  }
  if (PARTNERS_THAT_NEED_EMAIL.includes(providerType) && !AppHelper.getAppUser().email) {
    const { classroom, common } = CurrentLanguage.Language;
    showAlert({ message: classroom.invalidEmailMessage, buttons: [{ text: common.okayText }] });
    return;
  }
  void openLink(joinUrl);
}

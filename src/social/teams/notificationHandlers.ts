import { notificationEventTypes } from '../../models/notificationEventTypes';
import { opensScreen } from '../../shell/notifications/opensScreen';

const navigateToTeamInvitation = opensScreen('TEAM_VIEW', ({ eventData: { teamName, teamId } }) => ({
  title: teamName,
  teamId,
  isTeamOwner: false,
  isFromNotification: true,
}));

const navigateToTeamRequestPage = opensScreen('TEAM_VIEW', ({ eventData: { teamName, teamId } }) => ({
  title: teamName,
  teamId,
  requestReceived: true,
  isTeamOwner: true,
  isFromNotification: true,
}));

export const notificationHandlers = {
  [notificationEventTypes.TEAM_INVITATION]: navigateToTeamInvitation,
  [notificationEventTypes.TEAM_JOIN_REQUEST]: navigateToTeamRequestPage,
};

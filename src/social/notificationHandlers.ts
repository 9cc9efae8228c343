import { parseJson } from '../core/lib/parseJson';
import { notificationEventTypes } from '../models/notificationEventTypes';
import { opensScreen } from '../shell/notifications/opensScreen';
import type { NotificationHandler } from '../shell/registry';

const navigateToBuzzView = opensScreen('BUZZ_VIEW', ({ entityId, eventData }) => ({
  buzzDetails: {
    buzzPostId: eventData.buzzPostId ?? entityId,
    programId: eventData.programId,
    contextId: 0,
  },
}));

const openChatWindow = opensScreen('CHAT_WINDOW', ({ chatItemData }) => ({
  conversation: parseJson(chatItemData),
  isPushNotification: true,
}));
const navigateToChatView: NotificationHandler = (notification, context, callback) => {
  if (parseJson(notification.chatItemData)) openChatWindow(notification, context, callback);
};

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
  [notificationEventTypes.CHAT]: navigateToChatView,
  [notificationEventTypes.BUZZ_POST_CREATED]: navigateToBuzzView,
  [notificationEventTypes.BUZZ_POST_COMMENT_RECEIVED]: navigateToBuzzView,
  [notificationEventTypes.TEAM_INVITATION]: navigateToTeamInvitation,
  [notificationEventTypes.TEAM_JOIN_REQUEST]: navigateToTeamRequestPage,
};

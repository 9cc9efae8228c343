import { deepLinkBack, tellThen } from '../shell/navigation/headers/backRules';
import { sharedHeader } from '../shell/navigation/headers/sharedHeader';
import { stackHeader } from '../shell/navigation/headers/stackHeader';
import type { Feature } from '../shell/registry';
import { chatHeader, chatPictureHeader, newPostHeader, teamFormHeader } from './headers';
import { notificationHandlers } from './notificationHandlers';

export const social: Feature = {
  screens: {
    ADD_TEAM_MEMBERS_SCREEN: { header: stackHeader({ text: ({ team }) => team.addMembers }) },
    ADD_TEAM_VIEW: { header: teamFormHeader },
    BUZZ_VIEW: {
      secureAs: 'BUZZ_VIEW',
      header: stackHeader({ text: ({ terms }) => terms.buzz, back: tellThen('onGoBack', deepLinkBack) }),
    },
    CHAT_ATTACHMENT_VIEW: { header: chatPictureHeader },
    CHAT_WINDOW: { secureAs: 'CHAT_WINDOW', header: chatHeader },
    CREATE_BUZZ_VIEW: { header: newPostHeader },
    TEAM_VIEW: { header: sharedHeader },
    USER_SELECTION_LIST: {
      secureAs: 'USER_SELECTION_LIST',
      header: stackHeader({ titleParam: 'title', text: ({ chat }) => chat.selectUser }),
    },
  },
  mainTabs: {
    TEAMS_TAB_TRIGGER: {
      order: 50,
      label: ({ terms }) => terms.teams,
      icon: { focused: 'teamsFilled', unfocused: 'teamsUnfilled' },
      uniqueId: '1705993130267',
    },
    CHAT_TAB_TRIGGER: {
      order: 60,
      label: ({ chat }) => chat.title,
      icon: { focused: 'chatFilled', unfocused: 'chatUnfilledSVG' },
      uniqueId: '1705993157099',
      countUnread: ({ unreadConversationCount }) => unreadConversationCount,
    },
  },
  notificationHandlers,
};

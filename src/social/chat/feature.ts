import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import type { Feature } from '../../shell/registry';
import { provideSessionService } from '../../shell/session/sessionServices';
import type { ChatTeam, ChatUser, Conversation } from './chatTypes';
import { chatHeader, chatPictureHeader } from './headers';
import { notificationHandlers } from './notificationHandlers';

declare module '../../shell/routes' {
  interface Routes {
    CHAT_WINDOW: {
      /** Of a team with both `teamId` and `itemId`, and with its `members`. */
      conversation: Pick<Conversation, 'itemId' | 'isTeam' | 'name'> & Partial<Conversation>;
      /** Who may have written there. */
      userList?: ChatUser[];
      /** The teams that one may write to. */
      teams?: Partial<ChatTeam>[];
      /** Has the window ask for people and teams by itself. */
      isPushNotification?: boolean;
      /** Shown under the other person's name; the window sets it. */
      status?: string;
    };
    CHAT_ATTACHMENT_VIEW: {
      messageItem: { type: string; imageUrl?: string; sentOn?: unknown };
      userDetails: { name: string; userId: number | string };
      hideHeader?: boolean;
    };
  }
}

declare module '../../core/events/events' {
  interface Events {
    'chat:received': [message: string];
    'chat:teamLeft': [teamId: number];
  }
}

const loadChat = async () => (await import('./ChatConnectionHelper')).ChatConnectionHelper;

/** The database's client is large to load: what the home has to do comes first. */
const PAUSE = 3000;
let starting: ReturnType<typeof setTimeout> | undefined;

async function startChat() {
  try {
    await (await loadChat()).init();
  } catch {
    // The next connection, or the first screen that needs it, tries again.
  }
}

provideSessionService('chat', {
  isAvailable: () => ApplicationSettingsHelper.isChatAvailable,
  start: () => {
    clearTimeout(starting);
    starting = setTimeout(startChat, PAUSE);
  },
  end: async () => {
    clearTimeout(starting);
    await (await loadChat()).logout();
  },
});

/** Chats with people and teams (`isChatAvailable`). */
export const chat: Feature = {
  screens: {
    CHAT_ATTACHMENT_VIEW: {
      load: async () => (await import('./ChatAttachmentView')).ChatAttachmentView,
      header: chatPictureHeader,
    },
    CHAT_WINDOW: {
      isColumn: true,
      load: async () => (await import('./ChatWindow')).ChatWindow,
      // A notice may open another conversation over this one.
      getId: ({ params }) =>
        `${params?.conversation?.isTeam ? 'team' : 'person'} ${params?.conversation?.itemId}`,
      secureAs: 'CHAT_WINDOW',
      header: chatHeader,
    },
  },
  mainTabs: {
    CHAT_TAB_TRIGGER: {
      isColumn: true,
      load: async () => (await import('./ChatTabItem')).ChatTabItem,
      order: 60,
      label: ({ chat }) => chat.title,
      icon: { focused: 'chatFilled', unfocused: 'chatUnfilledSVG' },
      uniqueId: '1705993157099',
      countUnread: ({ unreadConversationCount }) => unreadConversationCount,
    },
  },
  notificationHandlers,
  gallery: async () => (await import('./gallerySection')).chatPieces,
};

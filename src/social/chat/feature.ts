import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import type { Feature } from '../../shell/registry';
import { provideSessionService } from '../../shell/session/sessionServices';
import type { ChatTeam, ChatUser, Conversation } from './chatTypes';
import { chatHeader, chatPictureHeader } from './headers';
import { notificationHandlers } from './notificationHandlers';

declare module '../../shell/routes' {
  interface Routes {
    CHAT_WINDOW: {
      /** For a team, with `teamId` (the same as `itemId`) and `members`. */
      conversation: Pick<Conversation, 'itemId' | 'isTeam' | 'name'> & Partial<Conversation>;
      /** Everybody who may have written in the conversation. */
      userList?: ChatUser[];
      /** The teams that one may write to. */
      teams?: Partial<ChatTeam>[];
      /**
       * True for callers that know only the conversation's ids: the window loads its name, its members and the
       * lists.
       */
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

/** In milliseconds after the sign-in: loading the large database client would slow the home down. */
const START_DELAY = 3000;
let starting: ReturnType<typeof setTimeout> | undefined;

async function startChat() {
  try {
    await (await loadChat()).init();
  } catch {
    // The chat tries again with the next connection, or when a screen needs it.
  }
}

provideSessionService('chat', {
  isAvailable: () => ApplicationSettingsHelper.isChatAvailable,
  start: () => {
    clearTimeout(starting);
    starting = setTimeout(startChat, START_DELAY);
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
      // Each conversation has a screen of its own, as a push notification may open one over another.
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

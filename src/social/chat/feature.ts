import type { Feature } from '../../shell/registry';
import { chatHeader, chatPictureHeader } from './headers';
import { notificationHandlers } from './notificationHandlers';

declare module '../../shell/routes' {
  interface Routes {
    CHAT_WINDOW: { conversation: any; isPushNotification?: boolean; status?: string };
    CHAT_ATTACHMENT_VIEW: {
      messageItem: { type: string; imageUrl?: string; sentOn?: any; [field: string]: any };
      userDetails: { name: string; userId: number | string };
      hideHeader?: boolean;
    };
  }
}

declare module '../../core/events/events' {
  interface Events {
    'chat:received': [message: string];
  }
}

export const chat: Feature = {
  screens: {
    CHAT_ATTACHMENT_VIEW: {
      load: async () => (await import('./ChatAttachmentView')).ChatAttachmentView,
      header: chatPictureHeader,
    },
    CHAT_WINDOW: { secureAs: 'CHAT_WINDOW', header: chatHeader },
  },
  mainTabs: {
    CHAT_TAB_TRIGGER: {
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

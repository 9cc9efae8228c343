import type { NotificationEntity } from '../models/NotificationEntity';
import { drawerEntries } from './drawer/drawerEntries';
import { notificationsHeader } from './headers';
import { sharedHeader } from './navigation/headers/sharedHeader';
import { stackHeader } from './navigation/headers/stackHeader';
import { idByKey } from './navigation/idByKey';
import { notificationHandlers } from './notifications/notificationHandlers';
import type { Feature } from './registry';
import { provideSessionService } from './session/sessionServices';
import { supportChatService } from './session/supportChatService';

provideSessionService('supportChat', supportChatService);

declare module './routes' {
  interface Routes {
    NOTIFICATION_VIEW: {
      /** Opens at once, in a box over the list. */
      notification?: NotificationEntity;
      fromOjtCompleteModule?: boolean;
      fromJourneyCompletionPointsModal?: boolean;
    };
  }
}

declare module '../core/events/events' {
  interface Events {
    'homeviewmodals:enable': [];
    'homeviewmodals:stepAside': [];
    /** If the count is missing, the app asks the server for it. */
    'inappnotification:refresh': [unreadCount?: number];
    'notification:invalid': [];
    /** The title is HTML. */
    'notification:pushNotificationModalOverlay': [
      notice?: { eventData: object | string; title: string; onClose: () => void },
    ];
    'user:logout': [];
  }
}

/** Notifications, the menu, and the screen that shows a single widget. */
export const shell: Feature = {
  screens: {
    LEARNING_QUOTIENT_VIEW: {
      isColumn: true,
      load: async () => (await import('./learningQuotient/LearningQuotientView')).LearningQuotientView,
      header: stackHeader({ text: ({ learningQuotient }) => learningQuotient.learningQuotientTitle }),
    },
    MAXED_SINGLE_WIDGET_VIEW: {
      isColumn: true,
      load: async () => (await import('./widgets/MaxedSingleWidgetView')).MaxedSingleWidgetView,
      header: sharedHeader,
      getId: idByKey,
    },
    NOTIFICATION_VIEW: {
      isColumn: true,
      load: async () => (await import('./notifications/NotificationListView')).NotificationListView,
      header: notificationsHeader,
    },
    VIEW_FEATURE_NOT_SUPPORTED: {
      load: async () => (await import('./ViewFeatureNotSupported')).ViewFeatureNotSupported,
      header: stackHeader({ titleParam: 'title' }),
    },
  },
  drawerEntries,
  notificationHandlers,
};

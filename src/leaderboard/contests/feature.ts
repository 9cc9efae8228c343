import type { StyleProp, ViewStyle } from 'react-native';
import type { NotificationEntity } from '../../models/NotificationEntity';
import type { Feature } from '../../shell/registry';
import { contestHeader } from './headers';
import { notificationHandlers } from './notificationHandlers';

declare module '../../shell/routes' {
  interface Routes {
    CONTEST_VIEW: {
      /** The address of a page to show. */
      url?: string;
      /** A notification about a contest, whose page then opens. */
      notification?: Pick<NotificationEntity, 'entityId' | 'eventData'>;
      /** What the back button does instead of going to the home. */
      onBack?: () => void;
      headerTitle?: string;
      headerStyle?: StyleProp<ViewStyle>;
      headerTransparent?: boolean;
    };
    /** With `isChosen` the tab shows the ranking, even where it normally opens the contests. */
    LEADERBOARD_TAB_TRIGGER: { isChosen?: boolean };
  }
}

/** Contests, beside the ranking (`isContestEnabled`). */
export const contests: Feature = {
  screens: {
    CONTEST_VIEW: {
      load: async () => (await import('./ContestView')).ContestView,
      header: contestHeader,
      getId: ({ params }) => params?.url ?? '',
    },
  },
  notificationHandlers,
};

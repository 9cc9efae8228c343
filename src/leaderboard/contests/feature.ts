import type { StyleProp, ViewStyle } from 'react-native';
import type { NotificationEntity } from '../../models/NotificationEntity';
import type { Feature } from '../../shell/registry';
import { contestHeader } from './headers';
import { notificationHandlers } from './notificationHandlers';

declare module '../../shell/routes' {
  interface Routes {
    CONTEST_VIEW: {
      /** A page to show as it is. */
      url?: string;
      /** Leads to the contest that it tells of. */
      notification?: Pick<NotificationEntity, 'entityId' | 'eventData'>;
      /** In place of the way to the home. */
      onBack?: () => void;
      headerTitle?: string;
      headerStyle?: StyleProp<ViewStyle>;
      headerTransparent?: boolean;
    };
    /** `isChosen`: the ranking itself is wanted, also where the contests come first. */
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

import type { Navigation } from '../../core/Navigation';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';
import type { CustomUsersList, ListedUser } from './requests';

declare module '../../shell/routes' {
  interface Routes {
    USER_SELECTION_LIST: {
      title?: string;
      /** True to tick several people and confirm; otherwise the first press picks one person. */
      multiUserSelection?: boolean;
      selectedUsers?: number[];
      maxCountForUserSelection?: number;
      restrictToMyUsers?: boolean;
      customUsersList?: CustomUsersList;
      /** Gets the ticked people. Like `onUserSelection`, it has to close the screen itself. */
      getSelectedUsers?: (
        userIds: number[],
        navigation: Navigation,
        customUsersList?: CustomUsersList,
      ) => void;
      onUserSelection?: (user: ListedUser, navigation: Navigation) => void;
    };
  }
}

/** The list in which people are picked, for posts and teams. */
export const people: Feature = {
  screens: {
    USER_SELECTION_LIST: {
      isColumn: true,
      load: async () => (await import('./UsersSelectionListView')).UsersSelectionListView,
      secureAs: 'USER_SELECTION_LIST',
      header: stackHeader({ titleParam: 'title', text: ({ chat }) => chat.selectUser }),
    },
  },
};

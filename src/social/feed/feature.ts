import type { BuzzPostItem, BuzzPostRecord } from '../../models/buzz/BuzzPostItem';
import { callThen, deepLinkBack } from '../../shell/navigation/headers/backRules';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';
import { newPostHeader } from './headers';
import { notificationHandlers } from './notificationHandlers';
import { placeOfPost } from './write/placeOfPost';

declare module '../../shell/routes' {
  interface Routes {
    BUZZ_VIEW: {
      buzzDetails: { buzzPostId?: number | string; programId?: number | string; contextId?: number | string };
      /** Copies the link to the post. */
      copyUrlOnPress?: () => Promise<unknown>;
      onGoBack?: () => void;
    };
    CREATE_BUZZ_VIEW: {
      /** What a new post begins with. */
      buzzCreatePreReq?: {
        /** A skill, team or module. */
        contextId?: number | string;
        contextName?: string;
        buzzType?: number;
        typeMeta?: string;
        buzzPostShareType?: number;
        programId?: number;
        buzzPostContent?: string;
        buzzPostMetaData?: string;
        onDeleted?: (post: { buzzPostId: number }) => void;
      };
      /** The draft to continue. */
      editBuzzPreReq?: { buzzPostId: number; buzzPost: BuzzPostRecord };
      showOnlyTeams?: boolean;
      hideTeamDropDown?: boolean;
      hideSkillDropDown?: boolean;
      hideDropDown?: boolean;
      hideSpecificUsersDropDown?: boolean;
      restrictToMyUsers?: boolean;
      showBuzzPostedMessage?: boolean;
      isModuleCompletion?: boolean;
    };
  }
}

declare module '../../core/events/events' {
  interface Events {
    /** A post was loaded with its newest numbers of views and comments. */
    'feed:counted': [post: BuzzPostItem];
  }
}

const tab = {
  label: ({ terms }: { terms: { buzz: string } }) => terms.buzz,
  icon: { focused: 'buzzFilled', unfocused: 'buzzUnfilledSVG' },
} as const;

/** The feed with its posts and comments (`buzzEnabled`, or `multiTypeBuzzEnabled` for several kinds of posts). */
export const feed: Feature = {
  mainTabs: {
    BUZZ_TAB_TRIGGER: {
      load: async () => (await import('./BuzzTabItem')).BuzzTabItem,
      order: 30,
      uniqueId: '1705993102709',
      ...tab,
    },
    MULTI_TYPE_BUZZ_TAB_TRIGGER: {
      load: async () => (await import('./MultiTypeBuzzTabItem')).MultiTypeBuzzTabItem,
      order: 40,
      uniqueId: '1705993114386',
      ...tab,
    },
  },
  screens: {
    BUZZ_VIEW: {
      load: async () => (await import('./BuzzView')).BuzzView,
      // Each post has a screen of its own, as one post may lead to a module, and from there to other posts.
      getId: ({ params }) => String(params?.buzzDetails?.buzzPostId ?? ''),
      secureAs: 'BUZZ_VIEW',
      header: stackHeader({ text: ({ terms }) => terms.buzz, back: callThen('onGoBack', deepLinkBack) }),
    },
    CREATE_BUZZ_VIEW: {
      load: async () => (await import('./write/CreateBuzzView')).CreateBuzzView,
      header: newPostHeader,
      getId: ({ params }) => placeOfPost(params ?? {}),
    },
  },
  notificationHandlers,
};

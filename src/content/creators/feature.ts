import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';

declare module '../../shell/routes' {
  interface Routes {
    CREATOR_SPOTLIGHT: { headerTitle?: string };
  }
}

declare module '../../core/events/events' {
  interface Events {
    'creatorsEconomy:refresh': [];
  }
}

/** The people who create modules, for organisations with `creatorEconomy` on their dashboard. */
export const creators: Feature = {
  screens: {
    CREATOR_SPOTLIGHT: {
      isColumn: true,
      load: async () => (await import('./CreatorSpotlight')).CreatorSpotlight,
      header: stackHeader({
        titleParam: 'headerTitle',
        text: ({ creatorEconomy }) => creatorEconomy.creatorSpotlight,
      }),
    },
  },
};

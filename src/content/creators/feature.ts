import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';

export const creators: Feature = {
  screens: {
    CREATOR_SPOTLIGHT: {
      header: stackHeader({
        titleParam: 'headerTitle',
        text: ({ creatorEconomy }) => creatorEconomy.creatorSpotlight,
      }),
    },
  },
};

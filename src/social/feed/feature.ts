import { deepLinkBack, tellThen } from '../../shell/navigation/headers/backRules';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';
import { newPostHeader } from './headers';
import { notificationHandlers } from './notificationHandlers';

export const feed: Feature = {
  screens: {
    BUZZ_VIEW: {
      secureAs: 'BUZZ_VIEW',
      header: stackHeader({ text: ({ terms }) => terms.buzz, back: tellThen('onGoBack', deepLinkBack) }),
    },
    CREATE_BUZZ_VIEW: { header: newPostHeader },
  },
  notificationHandlers,
};

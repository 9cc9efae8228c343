import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';

export const people: Feature = {
  screens: {
    USER_SELECTION_LIST: {
      secureAs: 'USER_SELECTION_LIST',
      header: stackHeader({ titleParam: 'title', text: ({ chat }) => chat.selectUser }),
    },
  },
};

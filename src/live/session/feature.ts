import type { Feature } from '../../shell/registry';

export const liveSession: Feature = {
  screens: { LIVE_MODULE_VIEW: { secureAs: 'LIVE_MODULE_VIEW', header: { headerShown: false } } },
};

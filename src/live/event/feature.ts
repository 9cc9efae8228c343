import type { Feature } from '../../shell/registry';

export const liveEvent: Feature = {
  overlays: { liveSession: async () => (await import('./QuorbiaLiveModuleView')).QuorbiaLiveModuleView },
};

import type { Feature } from '../../shell/registry';

/** A live event, which floats over the whole app. */
export const liveEvent: Feature = {
  overlays: { liveSession: async () => (await import('./QuorbiaLiveModuleView')).QuorbiaLiveModuleView },
};

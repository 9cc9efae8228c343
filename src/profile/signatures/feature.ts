import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';

/** Documents that wait for the learner's signature. */
export const signatures: Feature = {
  screens: {
    ESignature: {
      isColumn: true,
      load: async () => (await import('./ESignature')).ESignature,
      header: stackHeader({ text: ({ module }) => module.pendingESignatures }),
    },
  },
  drawerEntries: [
    {
      key: 'eSignature',
      order: 60,
      menu: 'dashboard',
      title: ({ module }) => module.pendingESignatures,
      path: ['ESignature'],
    },
  ],
};

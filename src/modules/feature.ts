import { idByKey } from '../shell/navigation/idByKey';
import type { Feature } from '../shell/registry';
import { moduleDetailsHeader } from './headers';
import { notificationHandlers } from './notificationHandlers';

export const modules: Feature = {
  screens: {
    MODULE_DETAILS_VIEW: {
      load: async () => (await import('./details/ModuleDetailsView')).ModuleDetailsView,
      header: moduleDetailsHeader,
      getId: idByKey,
    },
  },
  notificationHandlers,
};

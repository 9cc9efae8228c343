import { idByKey } from '../shell/navigation/idByKey';
import type { Feature } from '../shell/registry';
import { moduleDetailsHeader } from './headers';
import { notificationHandlers } from './notificationHandlers';

declare module '../core/events/events' {
  interface Events {
    /** The learner may open the module from now on. */
    enrolledInModule: [moduleId: number];
    walletBalanceChanged: [balance: number];
  }
}

/** A module's page: what it teaches and costs, and enrolling. */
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

import { idByKey } from '../shell/navigation/idByKey';
import type { Feature } from '../shell/registry';
import type { GivenModule } from './GivenModule';
import { moduleDetailsHeader } from './headers';
import { notificationHandlers } from './notificationHandlers';

declare module '../shell/routes' {
  interface Routes {
    MODULE_DETAILS_VIEW: {
      moduleData: GivenModule;
      /** For a second page over the first. */
      key?: string;
      isFromNotification?: boolean;
      isFromNewSearch?: boolean;
      isFromSearch?: boolean;
      isFromSkillListing?: boolean;
      isFromAddSkill?: boolean;
      /** From a live session. */
      isFromQuorbia?: boolean;
      isJourneyMode?: boolean;
      /** How the learner got the journey. */
      journeyEnrollmentType?: number;
      /** After an enrolment that leads into the module. */
      navigationCallBackFn?: (moduleId: number) => void;
      /** The page is left by its back button. */
      onModuleItemClose?: () => void;
      /** From a deck of cards, which `toSkillInfo` leaves too. */
      isFromFlip?: boolean;
      toSkillInfo?: () => void;
    };
  }
}

declare module '../core/events/events' {
  interface Events {
    /** The learner may open the module from now on. */
    enrolledInModule: [moduleId: number];
    /** The learner has done what it takes, the signature included. */
    moduleCompleted: [moduleId: number];
    walletBalanceChanged: [balance: number];
  }
}

/** A module's page: what it teaches and costs, and enrolling. */
export const modules: Feature = {
  screens: {
    MODULE_DETAILS_VIEW: {
      load: async () => (await import('./details/ModuleDetailsView')).ModuleDetailsView,
      header: moduleDetailsHeader,
      // Over the page of another module, and whatever was begun from there.
      getId: ({ params }) => idByKey({ params: { key: params?.key || params?.moduleData?.moduleId } }),
    },
  },
  notificationHandlers,
};

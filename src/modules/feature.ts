import { idByKey } from '../shell/navigation/idByKey';
import type { Feature } from '../shell/registry';
import type { GivenModule } from './GivenModule';
import { moduleDetailsHeader } from './headers';
import { notificationHandlers } from './notificationHandlers';

declare module '../shell/routes' {
  interface Routes {
    MODULE_DETAILS_VIEW: {
      moduleData: GivenModule;
      /** Opens a second page over another one for the same module. */
      key?: string;
      isFromNotification?: boolean;
      isFromNewSearch?: boolean;
      isFromSearch?: boolean;
      isFromSkillListing?: boolean;
      isFromAddSkill?: boolean;
      /** Whether the page was opened from a live session. */
      isFromQuorbia?: boolean;
      isJourneyMode?: boolean;
      /** How the learner was enrolled in the journey. */
      journeyEnrollmentType?: number;
      /** Called when the learner has enrolled and may open the module. */
      navigationCallBackFn?: (moduleId: number) => void;
      /** Called when the back button closes the page. */
      onModuleItemClose?: () => void;
      /**
       * Whether the page was opened from a deck of skill cards. Going back then calls `toSkillInfo`, which
       * closes the deck, too.
       */
      isFromFlip?: boolean;
      toSkillInfo?: () => void;
    };
  }
}

declare module '../core/events/events' {
  interface Events {
    /** From now on, the learner may open the module. */
    enrolledInModule: [moduleId: number];
    /** The learner has completed the module, including its signature. */
    moduleCompleted: [moduleId: number];
    walletBalanceChanged: [balance: number];
  }
}

/** The page about a module: its content, its price, and enrolling in it. */
export const modules: Feature = {
  screens: {
    MODULE_DETAILS_VIEW: {
      load: async () => (await import('./details/ModuleDetailsView')).ModuleDetailsView,
      header: moduleDetailsHeader,
      // Each module gets a page of its own, so that the page below keeps what was begun there.
      getId: ({ params }) => idByKey({ params: { key: params?.key || params?.moduleData?.moduleId } }),
    },
  },
  notificationHandlers,
};

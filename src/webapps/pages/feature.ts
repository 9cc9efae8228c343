import { pop } from '../../shell/navigation/headers/backRules';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { ModuleToOpen } from '../../shell/navigation/moduleToOpen';
import type { Feature } from '../../shell/registry';
import { partnerCourseHeader } from './headers';

declare module '../../shell/routes' {
  interface Routes {
    CUSTOM_WEB_URL_WITH_PARAMS_VIEW: {
      /** May contain placeholders for the person's details. */
      url: string;
      title?: string;
      /** The module whose recording the page plays. */
      moduleId?: number | string;
      canStartInLoadingState?: boolean;
      /** Called when the screen has closed. */
      onGoBack?: () => void;
    };
    MOOC_MODULE_VIEW: {
      selectedModule: Partial<ModuleToOpen>;
    };
    SURVEY_VIEW: {
      uri: string;
      moduleData?: { moduleId?: number };
      /** Opens the module's certificate afterwards, unless there is an `onComplete`. */
      showCertificate?: boolean;
      onComplete?: (...data: any[]) => void;
    };
  }
}

/** External pages within the app: surveys, partners' courses and what the organisation links to. */
export const outsidePages: Feature = {
  screens: {
    CUSTOM_WEB_URL_WITH_PARAMS_VIEW: {
      load: async () => (await import('./CustomWebURLWithParamsView')).CustomWebURLWithParamsView,
      header: stackHeader({ titleParam: 'title', isLarge: true, gestureEnabled: false }),
    },
    MOOC_MODULE_VIEW: {
      load: async () => (await import('./MOOCModuleView')).MOOCModuleView,
      secureAs: 'MOOC_MODULE_VIEW',
      header: partnerCourseHeader,
    },
    SURVEY_VIEW: {
      load: async () => (await import('./SurveyView')).SurveyView,
      secureAs: 'SURVEY_VIEW',
      header: stackHeader({ text: ({ module }) => module.surveyTitle, back: pop }),
    },
  },
};

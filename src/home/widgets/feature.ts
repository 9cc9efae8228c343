import type { Feature } from '../../shell/registry';
import { MaxedSingleWidgetViewKeys } from '../../shell/widgets/MaxedSingleWidgetViewKeys';
import { BannerView } from './banner/BannerView';

/** The dashboard, and the widgets that belong to no other feature. */
export const dashboard: Feature = {
  widgets: {
    banner: { load: async () => BannerView },
    learningProgress: {
      load: async () => (await import('./progress/LearningDashboardWidget')).LearningDashboardWidget,
    },
    program: { load: async () => (await import('./programs/ProgramWidget')).ProgramWidget },
    myTeams: {
      load: async () => (await import('./MyTeamsWidget')).MyTeamsWidget,
    },
    learningPartners: {
      load: async () => (await import('./partners/LearningPartnersWidget')).LearningPartnersWidget,
    },
    glitrunLearning: {
      load: async () => (await import('./collections/GlitrunLearningWidget')).GlitrunLearningWidget,
    },
  },
  fullScreenWidgets: {
    [MaxedSingleWidgetViewKeys.PROGRAM]: {
      load: async () => (await import('./programs/ProgramListView')).ProgramListView,
    },
  },
};

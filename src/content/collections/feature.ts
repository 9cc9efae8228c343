import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';
import { MaxedSingleWidgetViewKeys } from '../../shell/widgets/MaxedSingleWidgetViewKeys';

declare module '../../shell/routes' {
  interface Routes {
    CONTENT_COLLECTION_DETAIL: { collectionId?: number | string; title?: string; headerTitle?: string };
  }
}

const loadWidget = async () => (await import('./ContentCollectionWidget')).ContentCollectionWidget;

/** Collections of modules and content items (a dashboard with `contentCollection`). */
export const contentCollections: Feature = {
  widgets: { contentCollection: { load: loadWidget } },
  fullScreenWidgets: {
    [MaxedSingleWidgetViewKeys.CONTENT_COLLECTION]: { load: loadWidget, props: { horizontal: false } },
  },
  screens: {
    CONTENT_COLLECTION_DETAIL: {
      load: async () => (await import('./ContentCollectionDetailView')).ContentCollectionDetailView,
      header: stackHeader({ titleParam: 'headerTitle' }),
    },
  },
};

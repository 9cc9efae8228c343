import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';
import { MaxedSingleWidgetViewKeys } from '../../shell/widgets/MaxedSingleWidgetViewKeys';

declare module '../../shell/routes' {
  interface Routes {
    CONTENT_COLLECTION_DETAIL: { collectionId?: number | string; title?: string; headerTitle?: string };
  }
}

export const contentCollections: Feature = {
  fullScreenWidgets: { [MaxedSingleWidgetViewKeys.CONTENT_COLLECTION]: { props: { horizontal: false } } },
  screens: { CONTENT_COLLECTION_DETAIL: { header: stackHeader({ titleParam: 'headerTitle' }) } },
};

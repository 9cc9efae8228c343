import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';

export const contentCollections: Feature = {
  screens: { CONTENT_COLLECTION_DETAIL: { header: stackHeader({ titleParam: 'headerTitle' }) } },
};

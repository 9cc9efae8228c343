import type { Navigation } from '../../core/Navigation';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { ContentCollection } from './ContentCollection';

export const openCollection = ({ id, name }: ContentCollection, navigation: Navigation) =>
  navigateToScreen(navigation, RouteNames.CONTENT_COLLECTION_DETAIL, { collectionId: id, title: name });

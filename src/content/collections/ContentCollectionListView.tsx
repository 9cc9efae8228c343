import type { StyleProp, ViewStyle } from 'react-native';
import type { Navigation } from '../../core/Navigation';
import type { StripHandle } from '../../modules/cards/ModuleCardStrip';
import { loadable } from '../../shell/loadable';
import { CollectionStrip } from './CollectionStrip';

const CollectionPage = loadable<ContentCollectionListViewProps>(
  async () => (await import('./CollectionPage')).CollectionPage,
);

export interface ContentCollectionListViewProps {
  navigation: Navigation;
  /** The strip of the dashboard in place of the whole list. */
  horizontal?: boolean;
  /** Called with true when there are no collections. */
  isEmpty?: (isEmpty: boolean) => void;
  /** Gets the handle of the strip. */
  onRendered?: (rendered: { listRef: StripHandle | null }) => void;
  listContainer?: StyleProp<ViewStyle>;
  /** What the log is told of the strip's loading time. */
  logInfo?: Record<string, any>;
}

/** The learner's collections. */
export const ContentCollectionListView = ({
  horizontal = false,
  ...props
}: ContentCollectionListViewProps) =>
  horizontal ? <CollectionStrip {...props} /> : <CollectionPage {...props} />;

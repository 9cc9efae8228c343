import type { StyleProp, ViewStyle } from 'react-native';
import type { Navigation } from '../../core/Navigation';
import { loadable } from '../../shell/loadable';
import type { StripHandle } from '../../ui/cards/CardStrip';
import { CollectionStrip } from './CollectionStrip';

const CollectionPage = loadable<ContentCollectionListViewProps>(
  async () => (await import('./CollectionPage')).CollectionPage,
);

export interface ContentCollectionListViewProps {
  navigation: Navigation;
  /** Shows the dashboard's row of cards instead of the whole list. */
  horizontal?: boolean;
  /** Called with true when there are no collections. */
  isEmpty?: (isEmpty: boolean) => void;
  /** Called with the handle of the row. */
  onRendered?: (rendered: { listRef: StripHandle | null }) => void;
  listContainer?: StyleProp<ViewStyle>;
  /** The dashboard's log entry for this widget, to measure its loading time. */
  logInfo?: Record<string, any>;
}

/** The learner's collections, as a dashboard row or a whole page. */
export const ContentCollectionListView = ({
  horizontal = false,
  ...props
}: ContentCollectionListViewProps) =>
  horizontal ? <CollectionStrip {...props} /> : <CollectionPage {...props} />;

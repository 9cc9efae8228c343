import type { StyleProp, ViewStyle } from 'react-native';
import type { Navigation } from '../../../core/Navigation';
import { loadable } from '../../../shell/loadable';
import type { StripHandle } from '../../../ui/cards/CardStrip';
import { ProgramStrip } from './ProgramStrip';

const ProgramPage = loadable<ProgramListViewProps>(async () => (await import('./ProgramPage')).ProgramPage);

export interface ProgramListViewProps {
  navigation: Navigation;
  /** Shows the dashboard's strip instead of the whole list. */
  horizontal?: boolean;
  /** Called with true when there are no programs. */
  isEmpty?: (isEmpty: boolean) => void;
  /** Called with the number of programs, and with the handle of the strip. */
  onRendered?: (rendered: { count?: number; listRef?: StripHandle | null }) => void;
  listContainer?: StyleProp<ViewStyle>;
  logInfo?: Record<string, any>;
}

/** The programs that the learner's skills belong to. */
export const ProgramListView = ({ horizontal = false, ...props }: ProgramListViewProps) =>
  horizontal ? <ProgramStrip {...props} /> : <ProgramPage {...props} />;

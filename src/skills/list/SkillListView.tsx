import type { StyleProp, ViewStyle } from 'react-native';
import { loadable } from '../../shell/loadable';
import type { ScreenProps } from '../../shell/registry';
import type { StripHandle } from '../../ui/cards/CardStrip';
import { SkillStrip } from './SkillStrip';

// Loaded on demand: the dashboard needs no search and filters.
const SkillPage = loadable<SkillListViewProps>(async () => (await import('./SkillPage')).SkillPage);

export interface SkillListViewProps extends ScreenProps {
  /** The path of the main API that returns the skills; by default, those that the learner has to learn. */
  apiUrl?: string;
  /** Ids of skills to leave out, because they have a widget of their own. */
  customTodoSkills?: number[];
  /** Shows the dashboard's row of cards instead of the whole list. */
  horizontal?: boolean;
  /** Called with true when there are no skills. */
  isEmpty?: (isEmpty: boolean) => void;
  /** Called with the number of skills and the handle of the row. */
  onRendered?: (rendered: { count?: number; listRef?: StripHandle | null }) => void;
  listContainer?: StyleProp<ViewStyle>;
  listContentContainer?: StyleProp<ViewStyle>;
  logInfo?: Record<string, any>;
}

/** The learner's skills. The route's parameters can limit them to one program or to self-chosen skills. */
export const SkillListView = ({ horizontal = false, ...props }: SkillListViewProps) =>
  horizontal ? <SkillStrip {...props} /> : <SkillPage {...props} />;

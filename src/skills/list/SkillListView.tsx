import type { StyleProp, ViewStyle } from 'react-native';
import type { StripHandle } from '../../modules/cards/ModuleCardStrip';
import { loadable } from '../../shell/loadable';
import type { ScreenProps } from '../../shell/registry';
import { SkillStrip } from './SkillStrip';

// The dashboard does without search and filters.
const SkillPage = loadable<SkillListViewProps>(async () => (await import('./SkillPage')).SkillPage);

export interface SkillListViewProps extends ScreenProps {
  /** Which skills, as a path of the main API; without it, those that the learner has to learn. */
  apiUrl?: string;
  /** Skills to leave out. */
  customTodoSkills?: number[];
  /** The strip of the dashboard in place of the whole list. */
  horizontal?: boolean;
  /** Called with true when there are no skills. */
  isEmpty?: (isEmpty: boolean) => void;
  /** Gets how many skills there are, and the handle of the strip. */
  onRendered?: (rendered: { count?: number; listRef?: StripHandle | null }) => void;
  listContainer?: StyleProp<ViewStyle>;
  listContentContainer?: StyleProp<ViewStyle>;
  logInfo?: Record<string, any>;
}

/** The learner's skills. The route may name a program, or only the skills of the learner's own choice. */
export const SkillListView = ({ horizontal = false, ...props }: SkillListViewProps) =>
  horizontal ? <SkillStrip {...props} /> : <SkillPage {...props} />;

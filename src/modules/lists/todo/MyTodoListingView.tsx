import { loadable } from '../../../shell/loadable';
import type { ScreenProps } from '../../../shell/registry';
import { TodoStrip, type TodoStripProps } from './TodoStrip';

// The dashboard does without tabs, filters and sorts.
const TodoTabView = loadable(async () => (await import('./TodoTabView')).TodoTabView);

interface MyTodoListingViewProps extends TodoStripProps {
  /** The strip of the dashboard in place of the whole list. */
  horizontal?: boolean;
  route: ScreenProps['route'];
}

/** What the learner still has to finish. */
export const MyTodoListingView = ({ horizontal = false, ...props }: MyTodoListingViewProps) =>
  horizontal ? <TodoStrip {...props} /> : <TodoTabView {...props} />;

import { loadable } from '../../../shell/loadable';
import type { ScreenProps } from '../../../shell/registry';
import { TodoStrip, type TodoStripProps } from './TodoStrip';

// Loaded on demand: the dashboard needs no tabs, filters and sorting.
const TodoTabView = loadable(async () => (await import('./TodoTabView')).TodoTabView);

interface MyTodoListingViewProps extends TodoStripProps {
  /** Shows the dashboard's strip instead of the whole list. */
  horizontal?: boolean;
  route: ScreenProps['route'];
}

/** The modules that the learner still has to finish. */
export const MyTodoListingView = ({ horizontal = false, ...props }: MyTodoListingViewProps) =>
  horizontal ? <TodoStrip {...props} /> : <TodoTabView {...props} />;

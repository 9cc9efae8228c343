import { loadable } from '../../shell/loadable';
import type { MySkillsListProps } from '../MySkillsModulesWidget';
import { MySkillsStrip } from './MySkillsStrip';

// Loaded on demand: the dashboard needs no search and filters.
const MySkillsPage = loadable<MySkillsListProps>(async () => (await import('./MySkillsPage')).MySkillsPage);

/** The learner's skills with scores and levels, as a dashboard row or a whole page. */
export const MySkillsListView = ({ horizontal = false, ...props }: MySkillsListProps) =>
  horizontal ? <MySkillsStrip {...props} /> : <MySkillsPage {...props} />;

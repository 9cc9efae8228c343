import { loadable } from '../../shell/loadable';
import type { MySkillsListProps } from '../MySkillsModulesWidget';
import { MySkillsStrip } from './MySkillsStrip';

// The dashboard does without search and filters.
const MySkillsPage = loadable<MySkillsListProps>(async () => (await import('./MySkillsPage')).MySkillsPage);

/** The learner's skills with their scores and levels. */
export const MySkillsListView = ({ horizontal = false, ...props }: MySkillsListProps) =>
  horizontal ? <MySkillsStrip {...props} /> : <MySkillsPage {...props} />;

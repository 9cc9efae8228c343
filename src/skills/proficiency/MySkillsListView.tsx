import { loadable } from '../../shell/loadable';
import type { MySkillsListProps } from '../MySkillsModulesWidget';
import { MySkillsStrip } from './MySkillsStrip';

// The dashboard does without search and categories.
const MySkillsPage = loadable<MySkillsListProps>(async () => (await import('./MySkillsPage')).MySkillsPage);

/** The learner's skills with their levels of proficiency. */
export const MySkillsListView = ({ horizontal = false, ...props }: MySkillsListProps) =>
  horizontal ? <MySkillsStrip {...props} /> : <MySkillsPage {...props} />;

import { loadable } from '../../shell/loadable';
import type { MySkillsListProps } from '../MySkillsModulesWidget';
import { ProficiencyStrip } from './ProficiencyStrip';

// Loaded on demand: the dashboard needs no search and categories.
const ProficiencyPage = loadable<MySkillsListProps>(
  async () => (await import('./ProficiencyPage')).ProficiencyPage,
);

/** The learner's skills with their proficiency levels, as a dashboard row or a whole page. */
export const MySkillsListView = ({ horizontal = false, ...props }: MySkillsListProps) =>
  horizontal ? <ProficiencyStrip {...props} /> : <ProficiencyPage {...props} />;

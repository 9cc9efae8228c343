import { stripStyles } from '../cards/stripStyles';
import {
  ExploreModuleListingUnderASkill,
  type ExploreModuleListingUnderASkillProps,
} from './ExploreModuleListingUnderASkill';

type WidgetModulesProps = Omit<ExploreModuleListingUnderASkillProps, 'scrollTypeHorizontal'> & {
  horizontal: boolean;
};

/** The modules that a widget has loaded: a strip on the dashboard, or a grid on the widget's own page. */
export const WidgetModules = ({ horizontal, ...list }: WidgetModulesProps) => (
  <ExploreModuleListingUnderASkill
    hideHeading
    hideBorder
    scrollTypeHorizontal={horizontal}
    itemContainerStyle={horizontal ? stripStyles.card : stripStyles.cell}
    listContentContainer={stripStyles.content}
    contentContainerStyle={stripStyles.page}
    {...list}
  />
);

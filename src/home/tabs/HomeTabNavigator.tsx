import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { loadable } from '../../shell/loadable';
import { inColumn } from '../../shell/navigation/inColumn';
import { registry, type ScreenProps } from '../../shell/registry';
import { SharedView } from '../../shell/SharedView';
import { DashboardCollapsibleView } from '../dashboard/DashboardCollapsibleView';

const LearningTabs = inColumn(loadable(async () => (await import('./LearningTabs')).LearningTabs));
const nothing = () => null;

/** What the home shows: the organisation's dashboard of widgets, or the learner's lists as tabs. */
export function HomeTabNavigator(props: ScreenProps) {
  if (!ApplicationSettingsHelper.isDashboardView) return <LearningTabs />;
  if (registry.views().DashboardView) return <SharedView name="DashboardView" {...props} />;
  return (
    <DashboardCollapsibleView {...props} isFocused widgetsToRender={[]} renderDashboardWidget={nothing} />
  );
}

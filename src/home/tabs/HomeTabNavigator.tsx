import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { loadable } from '../../shell/loadable';
import { inColumn } from '../../shell/navigation/inColumn';
import type { ScreenProps } from '../../shell/registry';
import { DashboardView } from '../widgets/DashboardView';

const LearningTabs = inColumn(loadable(async () => (await import('./LearningTabs')).LearningTabs));

/** What the home shows: the organisation's dashboard of widgets, or the learner's lists as tabs. */
export const HomeTabNavigator = (props: ScreenProps) =>
  ApplicationSettingsHelper.isDashboardView ? <DashboardView {...props} /> : <LearningTabs />;

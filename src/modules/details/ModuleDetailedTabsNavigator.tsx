import type { ComponentProps } from 'react';
import type { LearnerModule } from '../../models/module/LearnerModule';
import { ModulePageTabs } from './ModulePageTabs';
import { tabsOfModule } from './moduleTabs';

interface ModuleDetailedTabsNavigatorProps
  extends Pick<ComponentProps<typeof ModulePageTabs>, 'initialRouteName' | 'handle'> {
  moduleData: LearnerModule;
}

/** The tabs of a module's page, which depend on the module's type and the learner's enrolment. */
export const ModuleDetailedTabsNavigator = ({ moduleData, ...rest }: ModuleDetailedTabsNavigatorProps) => (
  <ModulePageTabs {...rest} tabs={tabsOfModule(moduleData)} />
);

import type { Navigation } from '../../core/Navigation';
import { LearnerModule } from '../../models/module/LearnerModule';
import type { Module } from '../../models/module/Module';
import { navigateModuleItemToModule } from '../../shell/navigation/NavigationHelper';

/** Opens a module that the learner is enrolled in. Nothing happens for module types without a screen. */
export const openModule = (moduleData: Module, navigation: Navigation) =>
  navigateModuleItemToModule(new LearnerModule(moduleData), navigation);

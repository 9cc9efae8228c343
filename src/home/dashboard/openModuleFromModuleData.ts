import type { Navigation } from '../../core/Navigation';
import { LearnerModule } from '../../models/module/LearnerModule';
import { navigateModuleItemToModule } from '../../shell/navigation/NavigationHelper';

/** A module as `checkUserEnrollmentForModules` returns it. */
export interface EnrolledModule {
  moduleId: number;
  isEnrolled: boolean;
  moduleType: number;
  name: string;
}

/**
 * Opens a module in which the person is enrolled already. Only a `LearnerModule` knows the partners whose courses
 * run inside the app.
 */
export const openModuleFromModuleData = (module: EnrolledModule, navigation: Navigation) =>
  navigateModuleItemToModule(new LearnerModule(module), navigation);

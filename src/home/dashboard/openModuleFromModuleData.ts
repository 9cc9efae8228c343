import type { Navigation } from '../../core/Navigation';
import { navigateModuleItemToModule } from '../../shell/navigation/NavigationHelper';

/** A module as `checkUserEnrollmentForModules` returns it. */
export interface EnrolledModule {
  moduleId: number;
  isEnrolled: boolean;
  moduleType: number;
  name: string;
}

/** Opens a module in which the person is enrolled already. */
export const openModuleFromModuleData = (module: EnrolledModule, navigation: Navigation) =>
  navigateModuleItemToModule(module, navigation);

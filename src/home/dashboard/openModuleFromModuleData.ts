import type { Navigation } from '../../core/Navigation';
import { ModuleTypes } from '../../models/module/moduleTypes';
import { navigateModuleItemToModule } from '../../shell/navigation/NavigationHelper';
import { reportMissingCode } from '../../shell/reportMissingCode';

/** A module as `checkUserEnrollmentForModules` returns it. */
export interface EnrolledModule {
  moduleId: number;
  isEnrolled: boolean;
  moduleType: number;
  name: string;
}

/** Opens a module in which the person is enrolled already. */
export async function openModuleFromModuleData(module: EnrolledModule, navigation: Navigation) {
  if (module.moduleType !== ModuleTypes.MOOC) {
    navigateModuleItemToModule(module, navigation);
    return;
  }
  // `LearnerModule` knows the partners whose courses run inside the app. It is imported only here, so that
  // the home opens without it.
  await import('../../models/module/LearnerModule').then(
    ({ LearnerModule }) => navigateModuleItemToModule(new LearnerModule(module), navigation),
    reportMissingCode,
  );
}

import { ModuleTypes } from '../../models/module/moduleTypes';
import { navigateToModule } from '../../shell/navigation/NavigationHelper';

/** A module as the enrolment check reports it. */
export interface EnrolledModule {
  moduleId: number;
  isEnrolled: boolean;
  moduleType: number;
  name: string;
  [field: string]: any;
}

const { LIVE, SELFPACED, CLASSROOM, MOOC } = ModuleTypes;

const fieldsByType: Record<number, readonly string[] | undefined> = {
  [LIVE]: ['lessonId', 'isExternalProvider'],
  [SELFPACED]: ['moduleImageUrl'],
  [CLASSROOM]: ['moduleImageUrl'],
  [MOOC]: ['enrollmentUrl', 'moocCourseProviderName', 'moocPartnerId'],
};

/** Opens a module in which the person is enrolled already. */
export function openModuleFromModuleData(module: EnrolledModule, navigation: any) {
  const { moduleId, moduleType, name } = module;
  const fields = fieldsByType[moduleType];
  if (!fields) return;
  const own = Object.fromEntries(fields.map((field) => [field, module[field]]));
  navigateToModule({
    moduleDetails: { moduleId, moduleType, moduleName: name, ...own },
    navigationProps: navigation,
  });
}

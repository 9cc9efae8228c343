import { LearnerModule } from '../../models/module/LearnerModule';
import type { Module } from '../../models/module/Module';
import { navigateToModule } from '../../shell/navigation/NavigationHelper';

const { SELFPACED, LIVE, MOOC, CLASSROOM } = LearnerModule.ModuleTypes;

const common = ['moduleId', 'moduleType'] as const;
const fieldsByType: Record<number, readonly (keyof LearnerModule)[]> = {
  [LIVE]: [...common, 'lessonId', 'moduleCourseType', 'isExternalProvider'],
  [SELFPACED]: [...common, 'moduleImageUrl'],
  [CLASSROOM]: [...common, 'moduleImageUrl'],
  [MOOC]: [...common, 'enrollmentUrl', 'moocCourseProviderName', 'moocPartnerId'],
};
const hostedFields = [...common, 'moduleImageUrl', 'hostedModuleInfo'] as const;

/** Opens a module that the learner is enrolled in; kinds without a screen of their own stay closed. */
export function openModule(moduleData: Module, navigation: any) {
  const module = new LearnerModule(moduleData);
  const isHosted = module.isMOOCModule() && module.hostedModuleInfo;
  const fields = isHosted ? hostedFields : fieldsByType[module.moduleType];
  if (!fields) return;
  const moduleDetails: Record<string, any> = { moduleName: module.name };
  for (const field of fields) moduleDetails[field] = module[field];
  navigateToModule({ moduleDetails, navigationProps: navigation });
}

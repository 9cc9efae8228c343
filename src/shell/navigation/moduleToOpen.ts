import type { LearnerModule } from '../../models/module/LearnerModule';

const fields = [
  'moduleImageUrl',
  // Fields of live classes
  'lessonId',
  'moduleCourseType',
  'isExternalProvider',
  // Fields of partners' courses
  'enrollmentUrl',
  'moocCourseProviderName',
  'moocPartnerId',
  'hostedModuleInfo',
] as const;

type ModuleFields = Pick<LearnerModule, 'moduleId' | 'moduleType'> &
  Partial<Pick<LearnerModule, (typeof fields)[number]>>;

/** A module as lists and detail pages have it. */
export type ListedModule = ModuleFields & { name?: string; providerName?: string };

/** A module as the screens of its type expect it. */
export type ModuleToOpen = ModuleFields & {
  moduleName?: string;
  /** Opened from the list of modules that are stored on the device. */
  fromOffline?: boolean;
  /** For classroom modules. */
  batch?: { batchId?: number; batchName?: string };
  // For live classes.
  surveyId?: LearnerModule['surveyId'];
  isSurveyAnswered?: boolean | null;
  isRecordingAvailable?: boolean;
};

/** The module for the parameters of its screens, with all fields that this record has. */
export function moduleToOpen(module: ListedModule): ModuleToOpen {
  const { moduleId, moduleType, name } = module;
  const details: ModuleToOpen = { moduleId, moduleType, moduleName: name };
  for (const field of fields) {
    if (module[field] !== undefined) Object.assign(details, { [field]: module[field] });
  }
  details.moocCourseProviderName ??= module.providerName;
  return details;
}

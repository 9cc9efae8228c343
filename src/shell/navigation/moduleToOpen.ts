import type { LearnerModule } from '../../models/module/LearnerModule';

const fields = [
  'moduleImageUrl',
  // Live classes
  'lessonId',
  'moduleCourseType',
  'isExternalProvider',
  // Partners' courses
  'enrollmentUrl',
  'moocCourseProviderName',
  'moocPartnerId',
  'hostedModuleInfo',
] as const;

type ModuleFields = Pick<LearnerModule, 'moduleId' | 'moduleType'> &
  Partial<Pick<LearnerModule, (typeof fields)[number]>>;

/** A module as lists and pages know it. */
export type ListedModule = ModuleFields & { name?: string; providerName?: string };

/** A module as the screens of its kind get it. */
export type ModuleToOpen = ModuleFields & {
  moduleName?: string;
  /** From the list of modules on the device. */
  fromOffline?: boolean;
  /** Of a classroom. */
  batch?: { batchId?: number; batchName?: string };
  // Of a live class.
  surveyId?: LearnerModule['surveyId'];
  isSurveyAnswered?: boolean | null;
  isRecordingAvailable?: boolean;
};

/** What the screens of a module are opened with: all of it that this record has. */
export function moduleToOpen(module: ListedModule): ModuleToOpen {
  const { moduleId, moduleType, name } = module;
  const details: ModuleToOpen = { moduleId, moduleType, moduleName: name };
  for (const field of fields) {
    if (module[field] !== undefined) Object.assign(details, { [field]: module[field] });
  }
  details.moocCourseProviderName ??= module.providerName;
  return details;
}

const fields = [
  'moduleId',
  'moduleType',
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

/** What the screens of a module are opened with: all of it that this record has. */
export function moduleToOpen(module: Record<string, any>): Record<string, any> {
  const details: Record<string, any> = { moduleName: module.name };
  for (const field of fields) if (module[field] !== undefined) details[field] = module[field];
  details.moocCourseProviderName ??= module.providerName;
  return details;
}

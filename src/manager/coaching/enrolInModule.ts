import { AppHelper } from '../../core/AppHelper';
import { MethodTypes } from '../../core/requests/AjaxCaller';
import { getReporteeEnrollToModuleUrl } from '../../models/module/enrolment';
import { Module } from '../../models/module/Module';
import { CoachingAPIHelper } from '../CoachingAPIHelper';

interface ModuleToJoin {
  moduleId?: any;
  moduleType?: any;
  batchInfo?: { batchId: number } | null;
}

/** Has somebody who is coached join a module; nothing for types that have no way to do so. */
export function enrolInModule({ moduleId, moduleType, batchInfo }: ModuleToJoin, learnerId: number) {
  const path = getReporteeEnrollToModuleUrl(moduleType);
  if (!path) return;
  const isClassroom = moduleType === Module.ModuleTypes.CLASSROOM;
  return CoachingAPIHelper.enrollUserToModule(AppHelper.getApiUrl(path), MethodTypes.POST, {
    moduleId,
    selectedLearnerIds: [learnerId],
    ...(isClassroom && { batchId: batchInfo?.batchId }),
  });
}

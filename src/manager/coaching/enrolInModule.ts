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

/** Enrols the coached person in a module. Does nothing for module types that coaches can't enrol in. */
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

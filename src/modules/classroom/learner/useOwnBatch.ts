import { useEffect, useRef } from 'react';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import type { LearnerModule } from '../../../models/module/LearnerModule';
import { useLoad } from '../../../ui/lists/useLoad';
import { ModuleActivitiesApi } from '../../ModuleActivitiesApi';
import { canShowModuleEndSurvey } from '../../moduleEndSurvey';
import { getModuleBatches } from '../batches/requests';
import { useReloadAtStart } from '../useReloadAtStart';
import type { LearnerActivity } from './LearnerActivity';
import { getClassRoomParticipants } from './requests';

/** Stores the module's survey on `module`, and returns whether the learner has to answer it. */
async function findSurvey(module: LearnerModule, activities: LearnerActivity[]): Promise<boolean> {
  try {
    const { evaluationId, evaluationRunId, evaluationName } =
      await ModuleActivitiesApi.getAvailableEvaluationDetail(module);
    Object.assign(module, { evaluationId, evaluationRunId, evaluationName });
    return canShowModuleEndSurvey(module, activities);
  } catch {
    return false;
  }
}

/** Loads what belongs to the learner's batch besides the module: its sessions, its people and its survey. */
export function useOwnBatch(module: LearnerModule, activities: LearnerActivity[]) {
  const { moduleId } = module;
  const batchId = module.batchInfo?.batchId ?? 0;
  const batch = useLoad({
    key: ['ownBatch', moduleId, batchId],
    load: () => getModuleBatches({ moduleId, batchIds: batchId || '' }),
  });
  const canSeePeople = ApplicationSettingsHelper.enableModuleAudienceFetching;
  const people = useLoad({
    key: ['batchParticipants', moduleId, batchId],
    load: () => getClassRoomParticipants(moduleId, batchId),
    isEnabled: canSeePeople,
  });
  const survey = useLoad({
    key: ['batchSurvey', moduleId, batchId],
    load: () => findSurvey(module, activities),
    isEnabled: batch.data !== undefined,
  });

  const shown = useRef(module);
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs again whenever the module is reloaded
  useEffect(() => {
    if (shown.current === module) return;
    shown.current = module;
    void batch.refresh();
    void survey.refresh();
    void people.refresh();
  }, [module]);

  const batches = batch.data?.batches ?? [];
  useReloadAtStart(batches, batch.refresh);

  return {
    batches,
    batchLoad: batch,
    participants: people.data?.participants ?? [],
    instructors: people.data?.instructors ?? [],
    peopleLoad: people,
    hasSurvey: survey.data === true,
    forgetSurvey: () => survey.setData(() => false),
  };
}

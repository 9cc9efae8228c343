import { AppHelper } from '../core/AppHelper';
import { urlPart } from '../core/lib/urlPart';
import { expectReply } from '../core/requests/expectReply';
import { getAlsoOffline } from '../core/requests/getAlsoOffline';
import { getJson } from '../core/requests/request';
import type { ActivityRecord } from '../models/activity/Activity';
import type { AccessError, LearnerModuleRecord } from '../models/module/LearnerModule';
import { Module } from '../models/module/Module';

interface EvaluationDetail {
  evaluationId: number;
  evaluationRunId: number;
  evaluationName: string;
}

/** The module, or the reason why the learner can't open it. */
export type ModuleWithActivitiesReply = LearnerModuleRecord & Partial<AccessError>;

/** What a learner may read of a module. Each function rejects with the failure object of its request. */
export const ModuleActivitiesApi = {
  getActivitiesUnderModuleForLearner(moduleId: number): Promise<ActivityRecord[]> {
    const path = `api/activity/getActivitiesUnderModuleForLearner/${urlPart(moduleId)}`;
    return expectReply(getAlsoOffline(AppHelper.getApiUrl(path)));
  },

  /** The survey at the end of the module, or of the learner's batch. */
  getAvailableEvaluationDetail({
    moduleId,
    batchInfo,
  }: Pick<Module, 'moduleId'> & Partial<Pick<Module, 'batchInfo'>>): Promise<EvaluationDetail> {
    const { userId } = AppHelper.getAppUser();
    const path = `api/evaluation/getEvaluationDetailOfEntityForEvaluatee?evaluationEntityId=${urlPart(moduleId)}&evaluatorUserId=${urlPart(userId)}&evaluationRunEntityId=${urlPart(batchInfo?.batchId || 0)}`;
    const url = AppHelper.getMicroServiceUrl(AppHelper.MicroServiceTypes.EVALUATIONS, path);
    // A downloaded module works without its survey: a refusal must not end an offline session.
    return expectReply(getJson(url, { failSilentlyOffline: true }));
  },

  getModuleAndAllActivitiesForLearner(
    moduleId: number | string,
    moduleType: number = Module.ModuleTypes.SELFPACED,
    isHostedModule = false,
    isDownload = false,
  ): Promise<ModuleWithActivitiesReply> {
    const context = moduleType === Module.ModuleTypes.CLASSROOM ? 0 : AppHelper.UserContexts.LEARNER;
    // Stored replies are found by their whole address, so the query must always be written the same way.
    const path = `api/activity/getModuleWithActivitiesForLearner/${urlPart(moduleId)}/${context}?isHostedModule=${isHostedModule === true}`;
    return expectReply(getAlsoOffline(AppHelper.getApiUrl(path), { isDownload }));
  },

  /** The learner's points in the module, by kind. */
  getPointsEarnedForModule(moduleId: number): Promise<Record<string, number>> {
    return expectReply(
      getJson(AppHelper.getApiUrl(`api/module/getPointsEarnedForModule?moduleId=${urlPart(moduleId)}`)),
    );
  },
};

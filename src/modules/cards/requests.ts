import { AppHelper } from '../../core/AppHelper';
import { urlPart } from '../../core/lib/urlPart';
import { refuseNo } from '../../core/requests/refuseNo';
import { getJson, postJson } from '../../core/requests/request';
import { Module } from '../../models/module/Module';

export async function mapSkillToUser(skillId: number | undefined): Promise<void> {
  const body = { skills: [{ skillId }], userContext: AppHelper.UserContexts.LEARNER };
  refuseNo(await postJson(AppHelper.getApiUrl('api/skill/mapSpecificSkillsToUser'), body));
}

const { SELFPACED, MOOC, LIVE } = Module.ModuleTypes;

const enrolments: Record<number, (moduleId: number) => Promise<unknown>> = {
  [SELFPACED]: (moduleId) =>
    getJson(AppHelper.getApiUrl(`api/module/enrolltoSelfPacedModule/${urlPart(moduleId)}`)),
  [MOOC]: (moduleId) => getJson(AppHelper.getApiUrl(`api/module/enrolltoMoocModule/${urlPart(moduleId)}`)),
  [LIVE]: (moduleId) =>
    postJson(AppHelper.getApiUrl('api/module/enrolltoLiveModule'), { logoIdentifier: '', moduleId }),
};

/** Kinds with groups or steps to choose from are enrolled in on their own pages. */
export const canEnrollDirectly = (moduleType: number) => moduleType in enrolments;

export async function enrollToModule({
  moduleType,
  moduleId,
}: Pick<Module, 'moduleType' | 'moduleId'>): Promise<void> {
  refuseNo(await enrolments[moduleType](moduleId));
}

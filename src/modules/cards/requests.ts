import { AppHelper } from '../../core/AppHelper';
import { urlPart } from '../../core/lib/urlPart';
import { order } from '../../core/requests/order';
import { Module } from '../../models/module/Module';

export async function mapSkillToUser(skillId: number | undefined): Promise<void> {
  const body = { skills: [{ skillId }], userContext: AppHelper.UserContexts.LEARNER };
  await order(AppHelper.getApiUrl('api/skill/mapSpecificSkillsToUser'), body);
}

const { SELFPACED, MOOC, LIVE } = Module.ModuleTypes;

const enrolments: Record<number, (moduleId: number) => Promise<unknown>> = {
  [SELFPACED]: (moduleId) =>
    order(AppHelper.getApiUrl(`api/module/enrolltoSelfPacedModule/${urlPart(moduleId)}`)),
  [MOOC]: (moduleId) => order(AppHelper.getApiUrl(`api/module/enrolltoMoocModule/${urlPart(moduleId)}`)),
  [LIVE]: (moduleId) =>
    order(AppHelper.getApiUrl('api/module/enrolltoLiveModule'), { logoIdentifier: '', moduleId }),
};

/** Kinds with groups or steps to choose from are enrolled in on their own pages. */
export const canEnrollDirectly = (moduleType: number) => moduleType in enrolments;

export async function enrollToModule({
  moduleType,
  moduleId,
}: Pick<Module, 'moduleType' | 'moduleId'>): Promise<void> {
  await enrolments[moduleType](moduleId);
}

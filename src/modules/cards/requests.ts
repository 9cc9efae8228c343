import { AppHelper } from '../../core/AppHelper';
import { MethodTypes } from '../../core/requests/AjaxCaller';
import { refuseNo } from '../../core/requests/refuseNo';
import { requestJson } from '../../core/requests/request';
import { Module } from '../../models/module/Module';

async function ask(path: string, body?: object): Promise<void> {
  refuseNo(
    await requestJson({
      serviceUrl: AppHelper.getApiUrl(path),
      callType: body ? MethodTypes.POST : MethodTypes.GET,
      parameterString: body && JSON.stringify(body),
    }),
  );
}

export const mapSkillToUser = (skillId: number | undefined): Promise<void> =>
  ask('api/skill/mapSpecificSkillsToUser', {
    skills: [{ skillId }],
    userContext: AppHelper.UserContexts.LEARNER,
  });

const { SELFPACED, MOOC, LIVE } = Module.ModuleTypes;

const enrolments: Record<number, (moduleId: number) => Promise<void>> = {
  [SELFPACED]: (moduleId) => ask(`api/module/enrolltoSelfPacedModule/${encodeURIComponent(moduleId)}`),
  [MOOC]: (moduleId) => ask(`api/module/enrolltoMoocModule/${encodeURIComponent(moduleId)}`),
  [LIVE]: (moduleId) => ask('api/module/enrolltoLiveModule', { logoIdentifier: '', moduleId }),
};

/** Kinds with groups or steps to choose from are enrolled in on their own pages. */
export const canEnrollDirectly = (moduleType: number) => moduleType in enrolments;

export const enrollToModule = ({ moduleType, moduleId }: Pick<Module, 'moduleType' | 'moduleId'>) =>
  enrolments[moduleType](moduleId);

import { AppHelper } from '../../core/AppHelper';
import { readRecords } from '../../core/lib/readValues';
import { urlPart } from '../../core/lib/urlPart';
import { expectReply } from '../../core/requests/expectReply';
import { order } from '../../core/requests/order';
import { refuseFailed } from '../../core/requests/refuseNo';
import { getJson, postJson, requestJson } from '../../core/requests/request';
import type { AccessError, LearnerModuleRecord } from '../../models/module/LearnerModule';
import type { ModuleVersion } from '../VersionDropdown';
import type { EnrolmentRequest } from './getModuleTypeInfo';

export interface SharedModuleReply extends Partial<Omit<AccessError, 'moduleData'>> {
  moduleData?: LearnerModuleRecord | null;
  isEnrolledAlready?: boolean;
  isInWaitlist?: boolean;
}

/** The module, or why it stays closed. */
export const getSharedModule = (moduleId: number | string, isJourneyMode: boolean) =>
  expectReply(
    getJson<SharedModuleReply | null>(
      AppHelper.getApiUrl(
        `api/module/getSharedModuleForExploration/${urlPart(moduleId)}?isJourneyMode=${isJourneyMode}`,
      ),
    ).then((reply) => (reply?.moduleData || reply?.errorCode ? reply : null)),
  );

/** The first one is the version that the page opens on. */
export const getModuleVersions = async (moduleId: number | string, isFromSearch: boolean) =>
  readRecords<ModuleVersion>(
    await getJson(
      AppHelper.getApiUrl(`api/module/${urlPart(moduleId)}/versions?isLearnerSearchView=${isFromSearch}`),
    ),
  );

export async function getModulesDescription(moduleId: number | undefined): Promise<string> {
  const reply = await postJson(AppHelper.getApiUrl('api/module/getModulesDescription'), [moduleId ?? -1]);
  return readRecords<{ description?: string }>(reply)[0]?.description ?? '';
}

interface LiveModuleInfo {
  isSurveyAnswered?: boolean;
  moduleMeta?: { isRecordingAvailable?: boolean };
}

export const getLiveModuleInfo = (moduleId: number) =>
  getJson<LiveModuleInfo | null>(
    AppHelper.getApiUrl(
      `api/module/getVadoriZezuV2BasicModuleInfo?moduleId=${urlPart(moduleId)}&forTrainer=false`,
    ),
  );

/** An outside partner's course counts as begun when it is opened. */
export const markHostedModuleAsStarted = (moduleId: number) =>
  getJson(AppHelper.getApiUrl(`api/myJourney/updateCompletionProgress?moduleId=${urlPart(moduleId)}`));

/** A classroom's reply may also name a batch at the same time, or say that the learner has to wait. */
export async function sendEnrolment(request: EnrolmentRequest, isClassroom: boolean): Promise<any> {
  const { enrollingUrl, callType, parameterString } = request;
  const reply = await requestJson({
    serviceUrl: AppHelper.getApiUrl(enrollingUrl),
    callType,
    parameterString: Object.keys(parameterString).length > 0 ? JSON.stringify(parameterString) : undefined,
  });
  if (!isClassroom) refuseFailed(reply);
  return reply;
}

/** Adds a skill to the learner's own; `isWanted` when the skill is what the learner is after, not the module. */
export async function mapSkillToLearner(skillId: number | undefined, isWanted = false): Promise<void> {
  await order(AppHelper.getApiUrl('api/skill/mapSpecificSkillsToUser'), {
    skills: [{ skillId }],
    userContext: AppHelper.UserContexts.LEARNER,
    isSelfEnrolled: true,
    ...(isWanted && { isSkillDrivenEnrolment: true, metaData: JSON.stringify({ enrollmentSource: 1 }) }),
  });
}

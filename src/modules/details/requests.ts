import { AppHelper } from '../../core/AppHelper';
import { readRecords } from '../../core/lib/readValues';
import { urlPart } from '../../core/lib/urlPart';
import { expectReply } from '../../core/requests/expectReply';
import { getJson, type MoreOptions, postJson } from '../../core/requests/request';
import type { AccessError, LearnerModuleRecord } from '../../models/module/LearnerModule';
import type { ModuleVersion } from '../VersionDropdown';

export interface SharedModuleReply extends Partial<Omit<AccessError, 'moduleData'>> {
  moduleData?: LearnerModuleRecord | null;
  isEnrolledAlready?: boolean;
  isInWaitlist?: boolean;
}

/** Loads the module, or the reason why the learner can't open it. */
export const getSharedModule = (
  moduleId: number | string,
  isJourneyMode: boolean,
  more?: Pick<MoreOptions, 'suppressEvents'>,
) =>
  expectReply(
    getJson<SharedModuleReply | null>(
      AppHelper.getApiUrl(
        `api/module/getSharedModuleForExploration/${urlPart(moduleId)}?isJourneyMode=${isJourneyMode}`,
      ),
      more,
    ).then((reply) => (reply?.moduleData || reply?.errorCode ? reply : null)),
  );

/** The versions of a module. The page opens with the first one. */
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

/** Notifies the server that the learner has opened a partner's course: that counts as begun. */
export const markHostedModuleAsStarted = (moduleId: number) =>
  getJson(AppHelper.getApiUrl(`api/myJourney/updateCompletionProgress?moduleId=${urlPart(moduleId)}`));

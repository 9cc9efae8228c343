import { AppHelper } from '../core/AppHelper';
import { urlPart } from '../core/lib/urlPart';
import { expectReply } from '../core/requests/expectReply';
import { getJson } from '../core/requests/request';
import type { LearnerModuleRecord } from '../models/module/LearnerModule';

/** Loads what is needed to open a module, for callers that only know its id. */
export const getModuleDetailsSummary = (moduleId: number | string) =>
  expectReply(
    getJson<LearnerModuleRecord | null>(
      AppHelper.getApiUrl(`api/module/getModuleDetailsSummaryForSkillMaster/${urlPart(moduleId)}`),
    ),
  );

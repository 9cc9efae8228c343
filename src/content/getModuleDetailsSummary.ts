import { AppHelper } from '../core/AppHelper';
import { urlPart } from '../core/lib/urlPart';
import { expectReply } from '../core/requests/expectReply';
import { getJson } from '../core/requests/request';
import type { LearnerModuleRecord } from '../models/module/LearnerModule';

/** What a module's page needs to open, for those who have only its id. */
export const getModuleDetailsSummary = (moduleId: number | string) =>
  expectReply(
    getJson<LearnerModuleRecord | null>(
      AppHelper.getApiUrl(`api/module/getModuleDetailsSummaryForSkillMaster/${urlPart(moduleId)}`),
    ),
  );

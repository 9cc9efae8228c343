import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { isSameId } from '../../core/lib/isSameId';
import { readRecord, readRecords } from '../../core/lib/readValues';
import type { AjaxFailure } from '../../core/requests/AjaxCaller';
import { HTTP_STATUS_CODES } from '../../core/requests/statusCodes';
import { Activity } from '../../models/activity/Activity';
import { ModuleTypes } from '../../models/module/moduleTypes';
import { ModuleActivitiesApi } from '../../modules/ModuleActivitiesApi';
import type { ActivityLaunch } from '../LiveClassHelper';

interface LaunchedActivity {
  name: string;
  typeName: string;
}

/** The pause before each try, in milliseconds: the learner may have a bad connection. */
const PAUSES = [0, 2000, 10_000, 30_000];

async function ask({ moduleId, activityData }: ActivityLaunch['message']): Promise<LaunchedActivity | null> {
  const reply = await ModuleActivitiesApi.getModuleAndAllActivitiesForLearner(moduleId, ModuleTypes.LIVE);
  const { activityId } = readRecord(activityData);
  const record = readRecords(reply.activities).find((one) => isSameId(one.activityId, activityId));
  if (record) {
    const activity = new Activity(record);
    return { name: activity.name, typeName: activity.getActivityTypeDisplayMeta().typeName ?? '' };
  }
  // Something keeps the learner from opening the module: its player explains what.
  const { errorCode, moduleData } = reply;
  const { terms } = CurrentLanguage.Language;
  return errorCode && moduleData ? { name: moduleData.name ?? '', typeName: fillTerms(terms.module) } : null;
}

/**
 * Asks the server for the name of a launched activity; null if the learner has none like it. The message
 * can't be trusted, as anybody can write to the organisation's channel.
 */
export async function findLaunchedActivity(
  launched: ActivityLaunch['message'],
): Promise<LaunchedActivity | null> {
  for (const pause of PAUSES) {
    await new Promise((resolve) => setTimeout(resolve, pause));
    try {
      return await ask(launched);
    } catch (failure) {
      const { status = 0 } = failure as Partial<AjaxFailure>;
      if (status > 0 && status < HTTP_STATUS_CODES.INTERNAL_SERVER_ERROR) break;
    }
  }
  return null;
}

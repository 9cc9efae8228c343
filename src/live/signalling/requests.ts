import { AppHelper } from '../../core/AppHelper';
import { urlPart } from '../../core/lib/urlPart';
import { getJson } from '../../core/requests/request';

type Id = number | string;

export interface LiveBatch {
  /** The id of the lesson. */
  liveSessionId: Id;
  batchId?: Id;
  lessonId?: Id;
  courseId?: Id;
}

/** Which classes concern the learner. */
export interface LiveConfiguration {
  liveBatches?: LiveBatch[];
  myBatches?: Id[];
  upcomingSessions?: { providerId: number; upcomingSessionIds?: Id[] }[];
  apiSocketServerUrl?: string;
}

export const getLiveConfiguration = () =>
  getJson<LiveConfiguration | null>(
    AppHelper.getApiUrl(
      AppHelper.getAppUser().isK12Segment()
        ? 'api/user/getLiveSessionConfigForStudent'
        : 'api/module/getLiveModuleConfig',
    ),
  );

export const getModuleIdFromSessionId = (sessionId: Id) =>
  getJson<number>(
    AppHelper.getApiUrl(`api/livemodule/getModuleIdFromLessonId?moduleLessonId=${urlPart(sessionId)}`),
  );

export async function getModuleIdFromProviderSessionId(sessionId: Id): Promise<number> {
  const serviceUrl = AppHelper.getApiUrl(
    `api/livemodule/getModuleIdFromProviderSessionId?sessionId=${urlPart(sessionId)}`,
  );
  const moduleId = await getJson<number>(serviceUrl);
  if (!(moduleId > 0)) throw new Error('No module belongs to this session.');
  return moduleId;
}

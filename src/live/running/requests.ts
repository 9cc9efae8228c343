import { AppHelper } from '../../core/AppHelper';
import { withQuery } from '../../core/lib/withQuery';
import { getJson, postJson } from '../../core/requests/request';
import type { LearnerModule } from '../../models/module/LearnerModule';
import { liveModule } from './liveModule';

type Id = number | string;

export interface JoiningDetails {
  batchId: number;
  sessionId: number;
  topicName?: string | null;
  batchName?: string | null;
  courseName: string;
  canJoinLiveClass: boolean;
}

/** What a student needs to join a running class. */
export const getJoiningDetails = (sessionId: Id) =>
  getJson<JoiningDetails | null>(
    AppHelper.getApiUrl(
      `api/lessonplanning/getLiveClassJoiningDetails/${encodeURIComponent(String(sessionId))}/false`,
    ),
  );

/** The modules behind the sessions that have started. */
export async function getStartedClasses(sessionIds: Id[]): Promise<LearnerModule[]> {
  const notifications = await postJson<{ eventData: Record<string, any> }[] | null>(
    AppHelper.getApiUrl('api/user/getStartedLiveModuleClassesNotificationsByModuleId'),
    sessionIds,
  );
  return (notifications ?? []).map(({ eventData }) => {
    const { moduleId, lessonId, moduleName, moduleCourseType, skillName } = eventData;
    return liveModule({ moduleId, lessonId, name: moduleName, moduleCourseType, skillName });
  });
}

/** The survey of a module that is opened without loading its details. */
export const getSurveyOfModule = (moduleId: number) =>
  getJson<{ moduleMeta?: { surveyId?: number }; isSurveyAnswered?: boolean } | null>(
    AppHelper.getApiUrl(
      withQuery('api/module/getVadoriZezuV2BasicModuleInfo', { moduleId, forTrainer: false }),
    ),
  );

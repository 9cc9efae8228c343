import { AppHelper } from '../../core/AppHelper';
import { MethodTypes } from '../../core/requests/AjaxCaller';
import { requestJson } from '../../core/requests/request';
import type { LearnerModule } from '../../models/module/LearnerModule';
import { liveModule } from './runningClasses';

type Id = number | string;

const get = <T>(path: string) =>
  requestJson<T>({ serviceUrl: AppHelper.getApiUrl(path), callType: MethodTypes.GET });

export interface JoiningDetails {
  batchId: number;
  sessionId: number;
  topicName: string;
  batchName: string;
  courseName: string;
  canJoinLiveClass: boolean;
}

/** How a student joins the class that is running. */
export const getJoiningDetails = (sessionId: Id) =>
  get<JoiningDetails | null>(
    `api/lessonplanning/getLiveClassJoiningDetails/${encodeURIComponent(String(sessionId))}/false`,
  );

/** The modules behind the sessions that have started. */
export async function getStartedClasses(sessionIds: Id[]): Promise<LearnerModule[]> {
  const notifications = await requestJson<{ eventData: Record<string, any> }[] | null>({
    serviceUrl: AppHelper.getApiUrl('api/user/getStartedLiveModuleClassesNotificationsByModuleId'),
    callType: MethodTypes.POST,
    parameterString: JSON.stringify(sessionIds),
  });
  return (notifications ?? []).map(({ eventData }) => {
    const { moduleId, lessonId, moduleName, moduleCourseType, skillName } = eventData;
    return liveModule({ moduleId, lessonId, name: moduleName, moduleCourseType, skillName });
  });
}

/** What the live screen has to know about a module that is opened without its details. */
export const getSurveyOfModule = (moduleId: number) =>
  get<{ moduleMeta?: { surveyId?: number }; isSurveyAnswered?: boolean } | null>(
    `api/module/getVadoriZezuV2BasicModuleInfo?${new URLSearchParams({ moduleId: String(moduleId), forTrainer: 'false' })}`,
  );

import { AppHelper } from '../../core/AppHelper';
import { LearningPartnerTables } from '../../core/editions/LearningPartnerTables';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { urlPart } from '../../core/lib/urlPart';
import type { Navigation } from '../../core/Navigation';
import { getJson } from '../../core/requests/request';
import { logFailure } from '../../models/logFailure';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { openLink } from '../../ui/openLink';

/** What the launcher reads of a module with a live class. */
export interface LaunchedModule {
  moduleId?: number;
  /** Schools hold their classes by lessons. */
  lessonId?: number;
  moduleCourseType?: number;
  isExternalProvider?: boolean;
  isRecordingAvailable?: boolean;
  surveyId?: number | null;
  isSurveyAnswered?: boolean | null;
  name?: string;
  moduleName?: string;
}

const isInSchool = () => AppHelper.getAppUser().isK12Segment();

function recordLiveModuleAttendance({ moduleId, lessonId }: LaunchedModule) {
  const path = isInSchool()
    ? `api/lessonplanning/joinClass/${urlPart(lessonId)}`
    : `api/module/joinLiveModule/${urlPart(moduleId)}`;
  getJson(AppHelper.getApiUrl(path), { suppressEvents: true }).catch((failure) =>
    logFailure('recordLiveModuleAttendance', failure),
  );
}

/** Notes that the learner comes, and asks where the class takes place; "" when nobody knows. */
export async function fetchLiveClassUrl(module: LaunchedModule): Promise<string> {
  recordLiveModuleAttendance(module);
  const path = isInSchool()
    ? `api/lessonplanning/getLiveClassJoiningDetails/${urlPart(module.lessonId)}/false`
    : `api/module/getJoinUrlByModuleId?moduleId=${urlPart(module.moduleId)}`;
  const reply = await getJson<{ liveClassUrl?: string } | null>(AppHelper.getApiUrl(path));
  return reply?.liveClassUrl ?? '';
}

/** Shows the recording, or the meeting in the app of its provider; false when there is neither. */
export function openOutsideClass(
  module: LaunchedModule,
  liveClassUrl: string,
  navigation: Navigation,
): boolean {
  const { moduleId, moduleCourseType, isRecordingAvailable } = module;
  if (moduleCourseType === LearningPartnerTables.Partners.ZOOM && isRecordingAvailable) {
    const page = AppHelper.MicroServiceTypes.ZOOM_REPLAY;
    navigateToScreen(navigation, RouteNames.CUSTOM_WEB_URL_WITH_PARAMS_VIEW, {
      url: `${page}?v=${Date.now()}&lang=${CurrentLanguage.languageKey}`,
      moduleId,
    });
    return true;
  }
  if (liveClassUrl) void openLink(liveClassUrl);
  return liveClassUrl !== '';
}

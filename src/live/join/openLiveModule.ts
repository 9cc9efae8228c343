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

/** The fields of a live module that are needed to join its class. */
export interface LaunchedModule {
  moduleId?: number;
  /** Schools join a class by its lesson, others by its module. */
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

/** Records the learner's attendance, and returns the address of the class; "" if there is none. */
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

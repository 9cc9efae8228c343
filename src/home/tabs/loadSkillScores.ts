import { AppHelper } from '../../core/AppHelper';
import { MethodTypes } from '../../core/requests/AjaxCaller';
import { requestJson } from '../../core/requests/request';
import { logFailure } from '../../models/logFailure';
import { buildSettings } from '../../platform/buildSettings';

/** The skill list shows each skill's score beside it; without scores it shows the skills alone. */
export async function loadSkillScores(): Promise<void> {
  const { dbPointer, userId } = AppHelper.getAppUser();
  const query = new URLSearchParams({ dbpointer: dbPointer, userId: String(userId) });
  try {
    const scores = await requestJson<any[] | null>({
      serviceUrl: AppHelper.getMicroServiceUrl(
        buildSettings.SKILL_SCORING_URL,
        `api/SkillScoreService?${query}`,
      ),
      callType: MethodTypes.GET,
      suppressEvents: true,
    });
    if (Array.isArray(scores) && AppHelper.getAppUser()?.userId === userId) AppHelper.setSkillScores(scores);
  } catch (failure) {
    logFailure('loadSkillScores', failure);
  }
}

import { AppHelper } from '../../core/AppHelper';
import { getJson } from '../../core/requests/request';
import { logFailure } from '../../models/logFailure';
import { buildSettings } from '../../platform/buildSettings';

/**
 * Loads the scores that the skill list shows beside each skill. If that fails, the list shows the skills
 * alone.
 */
export async function loadSkillScores(): Promise<void> {
  const { dbPointer, userId } = AppHelper.getAppUser();
  const query = new URLSearchParams({ dbpointer: dbPointer, userId: String(userId) });
  try {
    const scores = await getJson<any[] | null>(
      AppHelper.getMicroServiceUrl(buildSettings.SKILL_SCORING_URL, `api/SkillScoreService?${query}`),
      { suppressEvents: true },
    );
    if (Array.isArray(scores) && AppHelper.getAppUser()?.userId === userId) AppHelper.setSkillScores(scores);
  } catch (failure) {
    logFailure('loadSkillScores', failure);
  }
}

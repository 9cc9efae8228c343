import { AppHelper } from '../../core/AppHelper';
import { withQuery } from '../../core/lib/withQuery';
import { getJson } from '../../core/requests/request';
import { logFailure } from '../../models/logFailure';
import { buildSettings } from '../../platform/buildSettings';

/**
 * Loads the scores that the skill list shows beside each skill. If that fails, the list shows the skills
 * alone.
 */
export async function loadSkillScores(): Promise<void> {
  const { dbPointer, userId } = AppHelper.getAppUser();
  const path = withQuery('api/SkillScoreService', { dbpointer: dbPointer, userId });
  try {
    const scores = await getJson<any[] | null>(
      AppHelper.getMicroServiceUrl(buildSettings.SKILL_SCORING_URL, path),
      { suppressEvents: true },
    );
    if (Array.isArray(scores) && AppHelper.getAppUser()?.userId === userId) AppHelper.setSkillScores(scores);
  } catch (failure) {
    logFailure('loadSkillScores', failure);
  }
}

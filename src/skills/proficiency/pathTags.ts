import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { CurrentTheme } from '../../core/theme/CurrentTheme';

/** Ids of levels; null or undefined if not set. */
export interface SkillLevels {
  current?: number | null;
  target?: number | null;
  careerTarget?: number | null;
}

/** Learners who have not been assessed count as level 0. */
export const isTargetReached = ({ current, target }: SkillLevels) =>
  target != null && (current ?? 0) >= target;

/** The tag beside a level's name. If the learner has this level, that counts more than a target. */
export function getTagContent(levelId: number, levels: SkillLevels) {
  const { mySkills } = CurrentLanguage.Language;
  const { ENROLL_NOW_BG, CURRENT_LEVEL_TAG, TARGET_LEVEL_TAG, CAREER_TARGET_TAG, WHITE, BLACK } =
    CurrentTheme.Theme;
  const { current, target, careerTarget } = levels;
  const reached = { text: mySkills.targetLevelReached, backgroundColor: ENROLL_NOW_BG, color: WHITE };
  const tag = (text: string, backgroundColor: string) => ({ text, backgroundColor, color: BLACK });
  if (levelId === current) {
    return current === target ? reached : tag(mySkills.currentLevel, CURRENT_LEVEL_TAG);
  }
  if (levelId === target) {
    return isTargetReached(levels) ? reached : tag(mySkills.targetLevel, TARGET_LEVEL_TAG);
  }
  return levelId === careerTarget ? tag(mySkills.careerTarget, CAREER_TARGET_TAG) : null;
}

import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { getProficiencyLevel, type ScaleLevel } from '../../../models/getProficiencyLevel';

export interface ProficiencyLevels {
  current?: number | null;
  target?: number | null;
  careerTarget?: number | null;
}

interface LevelTag {
  text: string;
  backgroundColor: string;
  color: string;
}

/** The name of a level. An organisation's own scale lists its names from level 1 on; level 0 has none. */
export function levelLabel(level: number, scale: ScaleLevel[] | null | undefined): string {
  if (level === 0) return '';
  return (scale?.length ? scale[level - 1]?.levelName : getProficiencyLevel(level)) ?? '';
}

export function getTagContent(
  level: number,
  { current, target, careerTarget }: ProficiencyLevels,
  isLevelledUp = false,
): LevelTag | null {
  const { mySkills } = CurrentLanguage.Language;
  const { Theme } = CurrentTheme;
  const reached = {
    text: mySkills.targetLevelReached,
    backgroundColor: Theme.ENROLL_NOW_BG,
    color: Theme.WHITE,
  };
  const tag = (text: string, backgroundColor: string) => ({ text, backgroundColor, color: Theme.BLACK });
  if (level === current) {
    if (current === target) return reached;
    if (current === 0) return null;
    const text = isLevelledUp ? `${mySkills.rocketAnalogy.levelledUpMessage} 🎉` : mySkills.currentLevel;
    return tag(text, Theme.TARGET_LEVEL_TAG);
  }
  if (level === target) {
    return Number(current) >= target ? reached : tag(mySkills.targetLevel, Theme.CURRENT_LEVEL_TAG);
  }
  return level === careerTarget ? tag(mySkills.careerTarget, Theme.CAREER_TARGET_TAG) : null;
}

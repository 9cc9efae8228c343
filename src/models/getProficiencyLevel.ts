import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { ProficientLevel } from './ProficientLevel';

export interface ScaleLevel {
  levelId: number;
  levelName: string;
}

/** The name of a level, on the organisation's own scale if there is one. */
export function getProficiencyLevel(
  levelId?: number | null,
  scale?: ScaleLevel[] | null,
): string | undefined {
  if (scale && levelId) return scale.find((level) => level.levelId === levelId)?.levelName;
  const { unSkilled, novice, emerging, intermediate, advanced, expert } = CurrentLanguage.Language.mySkills;
  switch (levelId) {
    case ProficientLevel.UNSKILLED:
      return unSkilled;
    case ProficientLevel.NOVICE:
      return novice;
    case ProficientLevel.EMERGING:
      return emerging;
    case ProficientLevel.INTERMEDIATE:
      return intermediate;
    case ProficientLevel.ADVANCED:
      return advanced;
    case ProficientLevel.EXPERT:
      return expert;
    default:
      return '-';
  }
}

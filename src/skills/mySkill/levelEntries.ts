import { ProficientLevel } from '../../models/ProficientLevel';
import type { CompetencyLevel } from '../skillRequests';

/** A level in the ladder on a skill's page. */
export interface LevelEntry {
  levelId: number;
  level: string;
  description?: string | null;
  /** Whether its description is shown, which only one level can have. */
  selected?: boolean;
  /** Whether the learner has this level. */
  currentProficiencyLevel?: boolean;
}

export const selectLevel = (levels: LevelEntry[], levelId: number | undefined): LevelEntry[] =>
  levels.map((level) => ({ ...level, selected: level.levelId === levelId }));

/** The next level after the learner's own; at the highest level, that level itself. */
export const levelToReach = (current: number | null | undefined) =>
  current == null ? undefined : Math.min(current + 1, ProficientLevel.EXPERT);

export const toLevelEntries = (levels: CompetencyLevel[], current?: number | null): LevelEntry[] =>
  levels.map(({ level, levelName, levelDescription }) => ({
    levelId: level,
    level: levelName,
    description: levelDescription,
    currentProficiencyLevel: level === current,
  }));

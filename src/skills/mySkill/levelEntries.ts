import { ProficientLevel } from '../ProficientLevel';
import type { CompetencyLevel } from '../skillRequests';

/** One step of the ladder that a skill's page shows. */
export interface LevelEntry {
  levelId: number;
  level: string;
  description?: string | null;
  /** Its description is open; at most one is. */
  selected?: boolean;
  /** The learner stands here. */
  currentProficiencyLevel?: boolean;
}

export const selectLevel = (levels: LevelEntry[], levelId: number | undefined): LevelEntry[] =>
  levels.map((level) => ({ ...level, selected: level.levelId === levelId }));

/** The level that comes after the learner's own; the last one has none. */
export const levelToReach = (current: number | null | undefined) =>
  current == null ? undefined : Math.min(current + 1, ProficientLevel.EXPERT);

export const toLevelEntries = (levels: CompetencyLevel[], current?: number | null): LevelEntry[] =>
  levels.map(({ level, levelName, levelDescription }) => ({
    levelId: level,
    level: levelName,
    description: levelDescription,
    currentProficiencyLevel: level === current,
  }));

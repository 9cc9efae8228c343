import { canPress } from './pressTile';
import { type ProgressData, readTile } from './readTile';
import type { SkillCounts } from './skillCounts';
import { getDashboardItems, LearningStatisticsKeys, type ProgressTile } from './tiles';

interface SideData {
  skillCounts: SkillCounts;
  scoreTiles: ProgressTile[];
  awaitedTiles: string[];
}

/** The tiles that have something to show or to open, in their two rows. */
export function splitTiles(data: ProgressData & SideData) {
  const counts: Record<string, number> = { ...data.skillCounts };
  // The number of folders is only of interest beside a number of scored skills.
  if (counts.pushedSkillCount + counts.pulledSkillCount === 0) counts.contentFolder = 0;
  const tiles = [...data.scoreTiles, ...getDashboardItems()]
    .map((tile) => (tile.key in counts ? { ...tile, count: counts[tile.key] } : tile))
    .filter((tile) => {
      if (data.awaitedTiles.includes(tile.key)) return true;
      if (counts[tile.key] === 0) return false;
      const reading = readTile(tile, data);
      return reading !== null && (reading.value !== null || Boolean(tile.scoreCardType) || canPress(tile));
    });
  const isLearning = ({ key }: ProgressTile) => LearningStatisticsKeys.includes(key);
  const others = tiles.filter((tile) => !isLearning(tile));
  // Tiles wait for an earlier one that may still come: it would push them away from under people's fingers.
  const awaitedAt = others.findIndex(({ key }) => data.awaitedTiles.includes(key));
  const isWaiting = awaitedAt >= 0;
  return {
    learningStatistics: tiles.filter(isLearning),
    additionalStatistics: isWaiting ? others.slice(0, awaitedAt) : others,
    isWaiting,
  };
}

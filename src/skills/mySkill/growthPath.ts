import { ProficientLevel } from '../ProficientLevel';
import type { GrowthProgress } from '../skillRequests';

/** The skill is known where this is read. */
export type Growth = Omit<GrowthProgress, 'skillId'>;

const WHOLE = 100;
const { EXPERT } = ProficientLevel;

/** On the way to the next level, in per cent; who has reached the last one has come all the way. */
export const percentageOf = ({ currentProficiencyLevel, progressPercentage }: Growth) =>
  currentProficiencyLevel === EXPERT ? WHOLE : (progressPercentage ?? 0);

/** How much of the path below a level is done, in per cent. */
export function doneAfter(levelId: number, progress?: Growth | null): number {
  const current = progress?.currentProficiencyLevel;
  if (!progress || !current) return 0;
  if (levelId === current) return percentageOf(progress);
  return levelId >= (progress.initialProficiencyLevel ?? 0) && levelId < current ? WHOLE : 0;
}

/** The level beside whose path the percentage stands; none before there is something to tell. */
export function levelWithPercentage(progress?: Growth | null): number | undefined {
  const current = progress?.currentProficiencyLevel;
  if (!progress || !current || progress.initialProficiencyLevel === EXPERT || percentageOf(progress) <= 1) {
    return undefined;
  }
  return current === EXPERT ? current - 1 : current;
}

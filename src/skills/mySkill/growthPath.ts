import { ProficientLevel } from '../../models/ProficientLevel';
import type { GrowthProgress } from '../skillRequests';

/** The learner's progress in the skill that a page is about. */
export type Growth = Omit<GrowthProgress, 'skillId'>;

const WHOLE = 100;
const { EXPERT } = ProficientLevel;

/** Progress towards the next level, in per cent; 100 once the highest level is reached. */
export const percentageOf = ({ currentProficiencyLevel, progressPercentage }: Growth) =>
  currentProficiencyLevel === EXPERT ? WHOLE : (progressPercentage ?? 0);

/** How much of the path from this level to the next is filled, in per cent. */
export function doneAfter(levelId: number, progress?: Growth | null): number {
  const current = progress?.currentProficiencyLevel;
  if (!progress || !current) return 0;
  if (levelId === current) return percentageOf(progress);
  return levelId >= (progress.initialProficiencyLevel ?? 0) && levelId < current ? WHOLE : 0;
}

/** The level next to which the percentage is shown; undefined if there is no progress to show. */
export function levelWithPercentage(progress?: Growth | null): number | undefined {
  const current = progress?.currentProficiencyLevel;
  if (!progress || !current || progress.initialProficiencyLevel === EXPERT || percentageOf(progress) <= 1) {
    return undefined;
  }
  return current === EXPERT ? current - 1 : current;
}

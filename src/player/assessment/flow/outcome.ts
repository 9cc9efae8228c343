import type { AssessmentOutcome } from '../records';
import { type AssessmentState, highestLevel } from '../state/assessmentState';

const scores = [0, 10, 30, 50, 70, 90];

export const reachedLevel = ({ skillData, currentProficiency }: AssessmentState, reachedTop: boolean) =>
  reachedTop ? highestLevel(skillData) : Math.max(currentProficiency, 0);

export const outcomeOf = (level: number, isErrorOccurred = false): AssessmentOutcome => ({
  assessmentResult: isErrorOccurred
    ? {}
    : { score: scores[Math.min(level, scores.length - 1)], currentProficiency: level },
});

import { expect, test } from 'vitest';
import { learningSummary } from './learningSummary';

const rowOf = (key: string, scores: object) => learningSummary(scores as any).find((row) => row.key === key);

test.each([
  ['functional', { FunctionalTarget: '80', FunctionalAchieved: '75.5' }, [80, 75.5, true]],
  ['functional', { FunctionalAchieved: '10' }, [0, 10, false]],
  ['softSkill', { SkillTarget: 'n/a', SkillAchieved: 3 }, [0, 3, false]],
  ['overallLQScore', { LQCategoryTotalTarget: 9, overallLQFlag: '1' }, [9, 0, false]],
  ['overallLQScore', { overallLQFlag: '0.5' }, [0, 0, true]],
  ['overallLQScore', {}, [0, 0, true]],
  ['overallLQScore', { overallLQFlag: 'yes' }, [0, 0, false]],
])('reads the row "%s" from the scores %o', (key, scores, expected) => {
  const row = rowOf(key, scores);
  expect([row?.target, row?.achieved, row?.isFailed]).toEqual(expected);
});

import type { ServerRecord } from '../ServerRecord';

const PointTypes = { POSITIVE: 1, NEGATIVE: 2 } as const;

export type DifficultyLevelRecord = ServerRecord<QuizQuestionDifficultyLevel>;

/** One row of a quiz's marking scheme. */
export class QuizQuestionDifficultyLevel {
  static PointTypes = PointTypes;

  difficultyLevelId: number;
  difficultyLevelName: string;
  positivePoints: number;
  /** Zero or below, so that adding it takes points away. */
  negativePoints: number;

  constructor(given?: DifficultyLevelRecord | null) {
    const record: DifficultyLevelRecord = given ?? {};
    const penalty = record.negativePoints || 0;
    this.difficultyLevelId = record.difficultyLevelId || 0;
    this.difficultyLevelName = record.difficultyLevelName || '';
    this.positivePoints = record.positivePoints || 0;
    this.negativePoints = penalty > 0 ? -penalty : penalty;
  }

  setPoints(pointType: number, value: number) {
    if (pointType === PointTypes.POSITIVE) this.positivePoints = value;
    else if (pointType === PointTypes.NEGATIVE) this.negativePoints = value;
  }
}

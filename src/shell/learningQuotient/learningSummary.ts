import { CurrentLanguage } from '../../core/languages/CurrentLanguage';

export const LEARNING_SUMMARY_KEYS = {
  Functional: 'functional',
  SoftSkill: 'softSkill',
  DigitalLearning: 'digitalLearning',
  OverallLQScore: 'overallLQScore',
} as const;

export interface LearningSummaryRow {
  key: (typeof LEARNING_SUMMARY_KEYS)[keyof typeof LEARNING_SUMMARY_KEYS];
  category: string;
  target: number;
  achieved: number;
  isFailed: boolean;
}

type Scores = Record<string, string | number | null | undefined>;

/** Missing values count as 0. Other texts give NaN, which makes every comparison false. */
const numberOf = (value: Scores[string]) => Number.parseFloat(String(value ?? 0));

/** The rows of the table, from the first record of the service's reply. */
export function learningSummary(scores: Scores): LearningSummaryRow[] {
  const { learningQuotient } = CurrentLanguage.Language;
  const row = (key: LearningSummaryRow['key'], field: string): LearningSummaryRow => {
    const target = numberOf(scores[`${field}Target`]);
    const achieved = numberOf(scores[`${field}Achieved`]);
    return {
      key,
      category: learningQuotient[key],
      target: target || 0,
      achieved: achieved || 0,
      isFailed: target > achieved,
    };
  };
  const { Functional, SoftSkill, DigitalLearning, OverallLQScore } = LEARNING_SUMMARY_KEYS;
  return [
    row(Functional, 'Functional'),
    row(SoftSkill, 'Skill'),
    row(DigitalLearning, 'Digital'),
    {
      ...row(OverallLQScore, 'LQCategoryTotal'),
      isFailed: Math.trunc(numberOf(scores.overallLQFlag)) === 0,
    },
  ];
}

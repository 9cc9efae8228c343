/** Who assesses a skill, as pending assessments name it; `SkillAssessmentProvider` has the same as numbers. */
export const SkillAssessmentType = {
  CODERBYTE: 'CODERBYTE',
  QUIZ: 'QUIZ',
  EVALUATION: 'EVALUATION',
  ADAPTIVE_ASSESSMENT: 'ADAPTIVE_ASSESSMENT',
  HACKEREARTH: 'HACKEREARTH',
  MERCER_METTL: 'MERCER_METTL',
  IMOCHA: 'IMOCHA',
  /** Learners rate themselves. */
  GROWTH_SIMPLE_SKILL_ASSESSMENT: 'GROWTH_SIMPLE_SKILL_ASSESSMENT',
} as const;

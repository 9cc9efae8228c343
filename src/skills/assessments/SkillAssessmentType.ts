/** Who assesses a skill, in pending assessments. `SkillAssessmentProvider` has the same as numbers. */
export const SkillAssessmentType = {
  CODERBYTE: 'CODERBYTE',
  QUIZ: 'QUIZ',
  EVALUATION: 'EVALUATION',
  ADAPTIVE_ASSESSMENT: 'ADAPTIVE_ASSESSMENT',
  HACKEREARTH: 'HACKEREARTH',
  MERCER_METTL: 'MERCER_METTL',
  IMOCHA: 'IMOCHA',
  GROWTH_SIMPLE_SKILL_ASSESSMENT: 'GROWTH_SIMPLE_SKILL_ASSESSMENT',
} as const;

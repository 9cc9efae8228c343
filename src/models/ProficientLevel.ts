/** The levels of a skill where the organisation has no scale of its own. */
export const ProficientLevel = {
  UNSKILLED: 0,
  NOVICE: 1,
  EMERGING: 2,
  INTERMEDIATE: 3,
  ADVANCED: 4,
  EXPERT: 5,
} as const;

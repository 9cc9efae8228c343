/** How the learner got the skill. */
export const SkillEnrollmentTypes = {
  /** The organisation assigned it for the learner's role. */
  ROLE_BASED_SKILL: 1,
  /** The learner chose it. */
  INTEREST_BASED_SKILL: 2,
  CAREER_BASED_SKILL: 3,
  USER_ADDED_SKILL: 4,
} as const;

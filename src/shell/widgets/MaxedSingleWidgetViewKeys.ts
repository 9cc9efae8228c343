/** The numbers of the widgets that can fill the screen. Notifications and links contain them, too. */
export const MaxedSingleWidgetViewKeys = {
  SKILLS: 1,
  TODO: 2,
  LEARNING_PROGRESS: 3,
  RECOMMENDED_MODULES: 4,
  TRENDING_MODULES: 5,
  COMPLETED_MODULES: 6,
  MY_TEAMS: 7,
  PROGRAM: 8,
  MISSED_MODULES: 9,
  JOURNEY: 10,
  LEARNER_ANALYTICS: 11,
  MY_CERTIFICATES: 12,
  MY_PEOPLE_ANALYTICS: 13,
  PEOPLE_EVALUATION: 14,
  CUSTOM_MODULE_WIDGET: 15,
  ENROLLED_MODULES: 16,
  MY_SKILL_WIDGET: 17,
  CONTENT_COLLECTION: 18,
  /** Only the menu opens this one: the servers have no number for it. */
  EXPLORE: -1,
} as const;

export const SORT_ORDER_TYPES = { ASCENDING: 'asc', DESCENDING: 'desc' } as const;
export type SortOrder = (typeof SORT_ORDER_TYPES)[keyof typeof SORT_ORDER_TYPES];

/** Each sort has a code for its descending and one for its ascending order; status has one for both. */
export const BUZZ_SORT_OPTION_KEYS = {
  STATUS: 1,
  RECENTLY_UPDATED_LAST_TO_RECENT: 2,
  RECENTLY_UPDATED: 3,
  RECENTLY_POSTED_LAST_TO_RECENT: 4,
  RECENTLY_POSTED: 5,
  MOST_VIEWED_LAST_TO_RECENT: 6,
  MOST_VIEWED: 7,
  MOST_COMMENTED_LAST_TO_RECENT: 8,
  MOST_COMMENTED: 9,
} as const;

export const MODULE_SORT_OPTION_KEYS = {
  IMPORTANCE: 'importance',
  DUE_DATE: 'dueDate',
  ENROLLMENT_DATE: 'enrollmentDate',
  RECENTLY_ACCESSED: 'recentlyAccessed',
} as const;

export const OLD_API_MODULE_SORT_OPTION_KEYS = {
  DEFAULT: 'default',
  NAME: 'name',
  PUBLISH_DATE: 'publishDate',
  SKILL_NAME: 'skillName',
  MOOC_COURSE_PROVIDER_NAME: 'moocCourseProviderName',
} as const;

export const SEARCH_SORT_KEYS = {
  POPULARITY: 'popularity',
  RELEVANCE: 'relevance',
  RECENCY: 'recency',
} as const;

export const EXPLORE_MORE_SKILLS_SORT_OPTIONS_KEYS = {
  SKILL_NAME: 'name',
  CURRENT_SKILL_SCORE: 'currentSkillScore',
  REMAINING_LEARNING_HRS: 'remainingLearningHours',
} as const;

export const SURVEY_SORT_KEYS = {
  A_TO_Z: 'aToZ',
  Z_TO_A: 'zToA',
  COMPLETION_DATE: 'completionDate',
  DUE_DATE: 'dueDate',
} as const;

export const MY_SKILL_LEARNING_KEYS = {
  A_TO_Z: 'aToZ',
  Z_TO_A: 'zToA',
  ENROLLMENT_DATE_ASCENDING: 'enrollmentDateAscending',
  ENROLLMENT_DATE_DESCENDING: 'enrollmentDateDescending',
  DUE_DATE_DESCENDING: 'dueDateDescending',
  DUE_DATE_ASCENDING: 'dueDateAscending',
} as const;

/** `A_TO_Z` and `Z_TO_A` are also the direction that goes with `ALPHABETICAL`. */
export const CONTENT_COLLECTION_SORT_KEYS = {
  A_TO_Z: 'asc',
  Z_TO_A: 'desc',
  RECENTLY_ADDED: 'recency',
  TRENDING: 'trending',
  ALPHABETICAL: 'alphabetical',
  RECOMMENDATION: 'recommendation',
} as const;

export const LEARNING_CONTENT_SORT_KEYS = {
  A_TO_Z: 'asc',
  Z_TO_A: 'desc',
  RECENTLY_ADDED: 'published_on',
  RELEVANCE: 'relevance',
} as const;

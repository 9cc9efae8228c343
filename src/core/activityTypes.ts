/** The numbers by which app, server and offline store know an activity's kind. */
export const ActivityTypes = {
  DIGITAL_WHITEBOARD: 1,
  ASSIGNMENT: 2,
  QUIZ: 3,
  GROUPWORK: 4,
  DISCUSSION: 5,
  WEBLINK: 6,
  FLIPPED_CLASS: 7,
  VIDEO: 8,
  INTERACTIVE: 9,
  APP: 10,
  YOUTUBE_VIDEO: 11,
  FLASHCARD: 12,
  NEW_OBJECTIVE_QUIZ: 13,
} as const;

export type ActivityType = (typeof ActivityTypes)[keyof typeof ActivityTypes];

import type { ActivityViewParams } from './ActivityViewParams';

/** A module's player and the notices name it in different places. */
export const openedActivity = (params?: ActivityViewParams) =>
  params?.activity ?? params?.selectedModule?.topic?.topicItemObject;

import { isSameId } from '../../shell/navigation/openActivities';
import type { ActivityViewParams } from './ActivityViewParams';

/** A module's player and the notices name it in different places. */
export const openedActivity = (params?: ActivityViewParams) =>
  params?.activity ?? params?.selectedModule?.topic?.topicItemObject;

/** Of an activity in several languages, the module's list has another id than the one that is open. */
export const isActivity = (id: unknown, params: ActivityViewParams) =>
  isSameId(id, params.displayedActivityId) || isSameId(id, openedActivity(params)?.activityId);

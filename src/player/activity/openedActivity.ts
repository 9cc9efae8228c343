import { isSameId } from '../../core/lib/isSameId';
import type { ActivityViewParams } from './ActivityViewParams';

/** The activity that is open. Modules and notifications pass it in different parameters. */
export const openedActivity = (params?: ActivityViewParams) =>
  params?.activity ?? params?.selectedModule?.topic?.topicItemObject;

/**
 * Whether `id` means the open activity. If that has several languages, the module's list may have the id of
 * another one.
 */
export const isActivity = (id: unknown, params: ActivityViewParams) =>
  isSameId(id, params.displayedActivityId) || isSameId(id, openedActivity(params)?.activityId);

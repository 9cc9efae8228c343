import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { readRecords } from '../../core/lib/readValues';
import { unique } from '../../core/services/textFunctions';
import { Activity, type ActivityRecord } from '../activity/Activity';

const toVariant = (activity: Activity) => ({
  ...activity,
  contentLanguage: activity.mappingMetadata.contentLanguage,
});

/** One language version of an activity, without the methods of `Activity`. */
export type ActivityVariant = ReturnType<typeof toVariant>;

interface GroupedActivities {
  activities: Activity[];
  /** For each activity, by position, all its language versions. */
  activitiesVariants: ActivityVariant[][];
  uniqueLanguagesForActivities: (string | undefined)[];
}

/**
 * Shows one activity for each group of language versions: the one in the app's language, otherwise the first.
 * Groups whose ids are numbers come first, in numeric order.
 */
export function onGroupVariantsOfActivities(
  list?: readonly (Activity | ActivityRecord)[] | null,
): GroupedActivities {
  const all = readRecords(list).map((entry) => (entry instanceof Activity ? entry : new Activity(entry)));
  const uniqueLanguagesForActivities = unique(
    all.map((activity) => activity.mappingMetadata.contentLanguage),
  );
  if (!all.some((activity) => activity.mappingMetadata.groupId)) {
    return { activities: all, activitiesVariants: [], uniqueLanguagesForActivities };
  }
  const groups: Record<string, Activity[]> = Object.create(null);
  all.forEach((activity, index) => {
    // An activity without a group gets one of its own.
    const groupId = activity.mappingMetadata.groupId || `alone-${index}`;
    groups[groupId] = [...(groups[groupId] ?? []), activity];
  });
  const members = Object.values(groups);
  const isInAppLanguage = (activity: Activity) =>
    activity.mappingMetadata.contentLanguage === CurrentLanguage.languageKey;
  return {
    activities: members.map((group) => group.find(isInAppLanguage) ?? group[0]),
    activitiesVariants: members.map((group) => group.map(toVariant)),
    uniqueLanguagesForActivities,
  };
}

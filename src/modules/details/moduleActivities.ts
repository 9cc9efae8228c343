import { readRecord } from '../../core/lib/readValues';
import { Activity, type ActivityRecord } from '../../models/activity/Activity';
import { LearnerModule } from '../../models/module/LearnerModule';
import {
  type ActivityVariant,
  onGroupVariantsOfActivities,
} from '../../models/module/onGroupVariantsOfActivities';

const { PRE_MODULE, TRAINING_MATERIAL, POST_MODULE } = Activity.ActivityMappingTypes;

export interface ListedActivity {
  activity: Activity;
  /** The activity in all its languages. */
  variants: (ActivityVariant | Activity)[];
}

interface ActivityList {
  listed: ListedActivity[];
  languages: (string | undefined)[];
}

/** Makes one row of each activity, however many languages it comes in. */
export function listActivities(
  records: readonly (Activity | ActivityRecord)[],
  isShown: (activity: Activity) => boolean = () => true,
): ActivityList {
  const { activities, activitiesVariants, uniqueLanguagesForActivities } =
    onGroupVariantsOfActivities(records);
  const listed = activities.map((activity, index) => ({
    activity,
    variants: activitiesVariants[index] ?? [activity],
  }));
  return {
    listed: listed.filter(({ activity }) => isShown(activity)),
    languages: uniqueLanguagesForActivities,
  };
}

interface ActivitySection {
  /** The mapping type of its activities. */
  id: number;
  data: ListedActivity[];
}

const SECTIONS: readonly number[] = [PRE_MODULE, TRAINING_MATERIAL, POST_MODULE];

/** Groups the activities by whether they come before, during or after the training. Any others come last. */
export function getSectionData(listed: readonly ListedActivity[]): ActivitySection[] {
  const others = listed.map(({ activity }) => activity.mappingType).filter((id) => !SECTIONS.includes(id));
  return [...SECTIONS, ...new Set(others)]
    .map((id) => ({ id, data: listed.filter(({ activity }) => activity.mappingType === id) }))
    .filter(({ data }) => data.length > 0);
}

export interface ActivityProgress {
  isCompleted: boolean;
  isInProgress: boolean;
  completionDate?: string | null;
}

/** In a classroom module, an activity counts as completed in whatever language the learner took it. */
export function progressOfActivity(
  { activity, variants }: ListedActivity,
  isClassroom: boolean,
): ActivityProgress {
  const all = isClassroom ? [...variants, activity] : [activity];
  const completed = all.find(({ isCompleted }) => isCompleted);
  return {
    isCompleted: completed !== undefined,
    isInProgress: !completed && all.some(({ isInProgress }) => isInProgress),
    completionDate: completed?.completionDate,
  };
}

/** Whether the learner has a sure place in a batch: those on a waitlist or nominated still wait for theirs. */
const checkBatchInfo = ({ batchInfo, isInWaitlist }: LearnerModule) =>
  batchInfo !== null && !isInWaitlist && readRecord(batchInfo.batchMetaData).isNominationBatch !== true;

function getAvailabilityOfActivity({ mappingType }: Activity, module: LearnerModule): boolean {
  switch (mappingType) {
    case PRE_MODULE:
      return true;
    case TRAINING_MATERIAL:
      return module.isUserPresentInModule();
    case POST_MODULE:
      return module.isClassRoomModuleCompleted() && module.isUserPresentInModule();
    default:
      return false;
  }
}

/** Whether an activity of a classroom module can be opened from the module's page. */
export const canOpenClassroomActivity = (
  activity: Activity,
  module: LearnerModule,
  enrollStatus?: number,
): boolean =>
  enrollStatus === LearnerModule.EnrollmentStatus.COMPLETED &&
  getAvailabilityOfActivity(activity, module) &&
  checkBatchInfo(module);

import type { Activity } from '../../models/activity/Activity';
import type { ActivityPlayerProps } from '../ActivityPlayerProps';
import type { SelectedModule } from '../module/openingOf';

type Handed =
  | 'activityVolume'
  | 'estimatedDuration'
  | 'isNewActivity'
  | 'currentIsInProgress'
  | 'isToComplete'
  | 'moduleId'
  | 'moduleType'
  | 'isHostedModule'
  | 'isGoOneModule'
  | 'currentActivityIndex'
  | 'totalNoOfActivities'
  | 'canShowFooterNavigation'
  | 'isNextActivityMandatory'
  | 'canAccessNextActivityWithRespectToRigidFlow'
  | 'isThisTheLastActivityToComplete'
  | 'displayedActivityId'
  | 'activityVariantsInfo'
  | 'hasUserAccessedAnyVariantOfActivity'
  | 'onBack'
  | 'onNext'
  | 'onExitModuleOrActivity'
  | 'onUpdateActivityConsumed'
  | 'onChangeLanguage'
  | 'onAnyActivityOpened'
  | 'onResetQuiz';

type OpenedActivity = Partial<
  Pick<
    Activity,
    'activityId' | 'activityType' | 'name' | 'metaInformation' | 'mappingMetadata' | 'isMandatory'
  >
>;

/** What a module passes to the activity that it opens. A notification passes only the activity. */
export interface ActivityViewParams extends Partial<Pick<ActivityPlayerProps, Handed>> {
  activity?: OpenedActivity;
  /** Some notifications pass the activity in here. */
  selectedModule?: Partial<SelectedModule> & { topic?: { topicItemObject: OpenedActivity } };
  moocPartnerId?: number;
  moduleDueDate?: string;
  isDueLockNeeded?: boolean;
  /** The whole module is completed. */
  isCompleted?: boolean;
}

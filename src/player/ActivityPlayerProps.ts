import type { RefObject } from 'react';
import type { Navigation } from '../core/Navigation';
import type { AppUser } from '../core/session/types';
import type { ActivityVariant } from '../models/module/onGroupVariantsOfActivities';
import type { ScreenProps } from '../shell/registry';
import type { EarlyCompletionWarningHandle } from '../ui/dialogs/EarlyCompletionWarningModal';
import type { AnalyticsTracker } from './analytics/AnalyticsTracker';
import type { ActivityInfoHandle } from './frame/ActivityInfoModal';

/**
 * The props of every activity player. Call `onNext`, `onBack` and `onExitModuleOrActivity` only after the
 * last save has ended, which `leaveActivity` ensures.
 */
export interface ActivityPlayerProps {
  navigation: Navigation;
  route: ScreenProps<'REVAMP_ACTIVITY_VIEW'>['route'];
  /** The signed-in user. */
  user: AppUser;

  /** The language variant that is played. */
  activityId: number;
  activityName: string;
  activityType: number;
  /** The number of pages, questions or cards, or the length in seconds. */
  activityVolume: number;
  /** JSON text with settings that depend on the activity's type. */
  metaInformation: string;
  /** In milliseconds. */
  estimatedDuration: number | undefined;
  /** Whether the learner opens the activity for the first time. */
  isNewActivity: boolean;
  currentIsInProgress: boolean;
  /**
   * Whether the module doesn't count the activity as completed yet, even if the answers have been handed in.
   */
  isToComplete: boolean;

  /** 0 when the activity was opened on its own. */
  moduleId: number;
  moduleType: number | undefined;
  isHostedModule: boolean;
  isGoOneModule: boolean;

  currentActivityIndex: number;
  totalNoOfActivities: number;
  canShowFooterNavigation: boolean;
  isNextActivityMandatory: boolean;
  canAccessNextActivityWithRespectToRigidFlow: boolean;
  isThisTheLastActivityToComplete: boolean;

  /** The id that the module's list shows for the activity; its language variants have ids of their own. */
  displayedActivityId: number;
  activityVariantsInfo: ActivityVariant[];
  contentLanguageOfPreferredActivityOfAVariant: string;
  hasUserAccessedAnyVariantOfActivity: boolean;

  onBack: () => void;
  onNext: () => void;
  /** Call this when the learner has confirmed that they want to leave. */
  onExitModuleOrActivity: () => void;
  onUpdateActivityConsumed: (
    activityId: number,
    variantActivityId: number,
    displayedActivityId: number,
  ) => void;
  onChangeLanguage: (variantActivityId: number, language: string) => void;
  onAnyActivityOpened: () => void;
  onResetQuiz: () => void;

  /** Asks whether the learner wants to complete the activity this soon. Set `setOnContinue` before `open`. */
  earlyWarningModalRef: RefObject<EarlyCompletionWarningHandle | null>;
  shouldShowEarlyCompletionWarning: (
    tracker: AnalyticsTracker | null | undefined,
    /** Minutes spent on earlier visits. */
    cumulativeTimeSpent: number,
    /** In milliseconds. */
    estimatedDuration: number | undefined,
  ) => boolean;
  /**
   * The message that says how the activity is completed. The learner's time doesn't count while it is open.
   */
  infoIconModalRef: RefObject<ActivityInfoHandle | null>;
  /** Opens the message in `infoIconModalRef` if the activity is new to the learner. */
  fetchStatusAndShowInfoIcon: (
    isNewActivity: boolean,
    cumulativeTimeSpent: number,
    infoIconModalRef: RefObject<ActivityInfoHandle | null>,
  ) => void;
  /** Players pass every tracker that they create to this function. */
  setAnalyticsTracker: (tracker: AnalyticsTracker) => void;
}

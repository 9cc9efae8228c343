import type { RefObject } from 'react';
import type { Navigation } from '../core/Navigation';
import type { AppUser } from '../core/session/types';
import type { ActivityVariant } from '../models/module/onGroupVariantsOfActivities';
import type { ScreenProps } from '../shell/registry';
import type { AnalyticsTracker } from './analytics/AnalyticsTracker';
import type { ActivityInfoHandle } from './frame/ActivityInfoModal';
import type { EarlyCompletionWarningHandle } from './frame/EarlyCompletionWarningModal';

/**
 * What every activity player gets. A player calls `onNext`, `onBack` and `onExitModuleOrActivity` only once its
 * closing save is over: `leaveActivity` sees to that.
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
  /** Pages, questions, cards or seconds. */
  activityVolume: number;
  /** JSON text of settings that depend on the type. */
  metaInformation: string;
  /** Milliseconds */
  estimatedDuration: number | undefined;
  /** The learner has never opened it before. */
  isNewActivity: boolean;
  currentIsInProgress: boolean;
  /** The module still waits for its completion, which may be missing though the answers are there. */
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

  /** The one of the variants that stands in the module's list. */
  displayedActivityId: number;
  activityVariantsInfo: ActivityVariant[];
  contentLanguageOfPreferredActivityOfAVariant: string;
  hasUserAccessedAnyVariantOfActivity: boolean;

  onBack: () => void;
  onNext: () => void;
  /** The learner has confirmed that they want to leave. */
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
    /** Minutes of earlier visits. */
    cumulativeTimeSpent: number,
    /** Milliseconds */
    estimatedDuration: number | undefined,
  ) => boolean;
  /** The note on how the activity is completed; the active time stands still while it is open. */
  infoIconModalRef: RefObject<ActivityInfoHandle | null>;
  /** Shows that note by itself to those who are new to the activity. */
  fetchStatusAndShowInfoIcon: (
    isNewActivity: boolean,
    cumulativeTimeSpent: number,
    infoIconModalRef: RefObject<ActivityInfoHandle | null>,
  ) => void;
  /** Every new tracker is handed over here. */
  setAnalyticsTracker: (tracker: AnalyticsTracker) => void;
}

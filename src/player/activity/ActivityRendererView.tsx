import { useRef } from 'react';
import { ActivityTypes } from '../../core/activityTypes';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { loadable } from '../../shell/loadable';
import { registry } from '../../shell/registry';
import { ViewFeatureNotSupported } from '../../shell/ViewFeatureNotSupported';
import {
  type EarlyCompletionWarningHandle,
  EarlyCompletionWarningModal,
} from '../../ui/dialogs/EarlyCompletionWarningModal';
import { useLater } from '../../ui/useLater';
import type { ActivityPlayerProps } from '../ActivityPlayerProps';
import type { AnalyticsTracker } from '../analytics/AnalyticsTracker';
import { type ActivityInfoHandle, ActivityInfoModal } from '../frame/ActivityInfoModal';
import { isEarlyCompletion } from './isEarlyCompletion';

type Extras =
  | 'earlyWarningModalRef'
  | 'infoIconModalRef'
  | 'shouldShowEarlyCompletionWarning'
  | 'fetchStatusAndShowInfoIcon'
  | 'setAnalyticsTracker';

const NOTE_DELAY = 300;

/** Draws the player that a feature has registered for the activity's type, and the two sheets that players share. */
export function ActivityRendererView(props: Omit<ActivityPlayerProps, Extras>) {
  const { activityType, navigation, route } = props;
  const tracker = useRef<AnalyticsTracker | null>(null);
  const earlyWarning = useRef<EarlyCompletionWarningHandle>(null);
  const info = useRef<ActivityInfoHandle>(null);
  const later = useLater();

  const row = registry.players()[activityType];
  // A server may know kinds of activities that this version of the app has no player for.
  if (!row) return <ViewFeatureNotSupported navigation={navigation} route={{ ...route, params: {} }} />;

  const Player = loadable<ActivityPlayerProps>(row.load);
  const { earlyCompletionWarning, infoIcon } = CurrentLanguage.Language.activity;
  return (
    <>
      <Player
        {...props}
        earlyWarningModalRef={earlyWarning}
        infoIconModalRef={info}
        shouldShowEarlyCompletionWarning={isEarlyCompletion}
        fetchStatusAndShowInfoIcon={(isNewActivity, cumulativeTimeSpent, modal) => {
          if (!isNewActivity || cumulativeTimeSpent > 0) return;
          later(() => modal.current?.open(), NOTE_DELAY);
        }}
        setAnalyticsTracker={(next) => {
          tracker.current = next;
        }}
      />
      <EarlyCompletionWarningModal
        ref={earlyWarning}
        title={earlyCompletionWarning.title}
        message={earlyCompletionWarning.description}
        negativeButton={earlyCompletionWarning.negativeText}
        positiveButton={earlyCompletionWarning.positiveText}
      />
      <ActivityInfoModal
        ref={info}
        title={CurrentLanguage.Language.mySkills.noteText}
        message={
          activityType === ActivityTypes.INTERACTIVE ? infoIcon.interactiveDescription : infoIcon.description
        }
        button={infoIcon.buttonText}
        onOpen={() => tracker.current?.pauseActualTime()}
        onClose={() => {
          // The time of a video resumes when the video plays again.
          if (activityType !== ActivityTypes.VIDEO) tracker.current?.resumeActualTime();
        }}
      />
    </>
  );
}

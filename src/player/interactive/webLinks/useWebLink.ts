import { AppEvents } from '../../../core/events/AppEvents';
import { useAppEvent } from '../../../core/events/useAppEvent';
import { parseJson } from '../../../core/lib/parseJson';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import type { OpenActivity } from '../../ActivityLoader';
import type { ActivityPlayerProps } from '../../ActivityPlayerProps';
import { useCompletion } from '../../useCompletion';
import { useVisit } from '../../useVisit';
import type { WebLinkDetails } from '../requests';
import { fillWebLink } from './fillWebLink';

export type WebLinkProps = ActivityPlayerProps & OpenActivity<WebLinkDetails>;

const COMPLETION_TIME = 1500;

interface WebLinkOptions {
  /** The page opens in a browser, so the time is measured there instead of in the app. */
  isOutside: boolean;
  onStay?: () => void;
}

/** Tracks and completes an open web link, both in the app and in a browser. */
export function useWebLink(props: WebLinkProps, { isOutside, onStay }: WebLinkOptions) {
  const { details, leaving } = props;
  const { cumulativeTimeSpent } = details;
  const completion = useCompletion({
    player: props,
    open: props,
    isComplete: details.isCompleted,
    cumulativeTimeSpent,
    completionTime: COMPLETION_TIME,
    onStay,
  });

  useVisit(props, {
    updateCurrentUsageAnalytics: () => ({ metaData: '', markComplete: completion.completesNow() }),
    browserMode: isOutside,
    onStart: (tracker) => {
      if (!isOutside) tracker.setControlTimeout();
      if (isOutside && props.currentIsInProgress) return;
      props.fetchStatusAndShowInfoIcon(props.isNewActivity, cumulativeTimeSpent, props.infoIconModalRef);
    },
  });

  useAppEvent('updateAnalytics:webView', async (message) => {
    if (!ApplicationSettingsHelper.canUserMarkWebLinkCompletion || !leaving.tracker.current) return;
    // Save without ending the visit: the tracker is still needed to complete the activity.
    await leaving.tracker.current.saveCurrentUsageAnalytics(true).catch(() => undefined);
    AppEvents.fire('updateAnalyticsUpdated:webView', message);
  });

  const fillLink = () => fillWebLink(String(parseJson(details.metaInformation)?.url ?? ''), props.user);
  return { ...completion, fillLink };
}

import { useEffect, useState } from 'react';
import { type Moment, passedSince, thisMoment } from '../../core/dates/measuredTime';
import { AppEvents } from '../../core/events/AppEvents';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { appState } from '../../platform/appState';
import { useIsOnline } from '../../ui/useIsOnline';

/** Reloaded lists start at their first page; after a shorter absence, they stay where they were. */
const LONG = 30 * 60_000;

/** Reloads what the app shows when it comes back after a long absence, as soon as there is a connection. */
export function useLongAbsence() {
  const [isOutdated, setOutdated] = useState(false);
  const isOnline = useIsOnline();

  useEffect(() => {
    let left: Moment | undefined;
    return appState.subscribe((state) => {
      if (state !== 'active') {
        left ??= thisMoment();
        return;
      }
      if (left && passedSince(left) > LONG) setOutdated(true);
      left = undefined;
    });
  }, []);

  useEffect(() => {
    if (!isOutdated || !isOnline) return;
    setOutdated(false);
    fireRefreshEvents('cameBackAfterLong');
    AppEvents.fire('inappnotification:refresh');
  }, [isOutdated, isOnline]);
}

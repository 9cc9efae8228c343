import { useEffect, useState } from 'react';
import { type Moment, passedSince, thisMoment } from '../../core/dates/measuredTime';
import { AppEvents } from '../../core/events/AppEvents';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { appState } from '../../platform/appState';
import { useIsOnline } from '../../ui/useIsOnline';

/** In milliseconds. After a shorter absence no list reloads, as some would go back to their first page. */
export const LONG_ABSENCE = 30 * 60_000;
const MINUTE = 60_000;

/**
 * Reloads what the app shows after a long absence, as soon as there is a connection. After a shorter one,
 * only the notifications are counted again: phones don't report those that came in the meantime.
 */
export function useLongAbsence() {
  const [outdated, setOutdated] = useState<'all' | 'notifications' | null>(null);
  const isOnline = useIsOnline();

  useEffect(() => {
    let left: Moment | undefined = appState.current() === 'background' ? thisMoment() : undefined;
    let seen = thisMoment();
    /** Not every browser reports that the computer sleeps: a clock that has jumped says so, too. */
    const look = () => {
      const hasSlept = !left && passedSince(seen) > LONG_ABSENCE;
      seen = thisMoment();
      if (hasSlept) setOutdated('all');
    };
    const timer = setInterval(look, MINUTE);
    const end = appState.subscribe((state) => {
      look();
      // An iPhone's app is only "inactive" beneath the Control Centre.
      if (state === 'background') left ??= thisMoment();
      if (state !== 'active' || !left) return;
      const wasLong = passedSince(left) > LONG_ABSENCE;
      left = undefined;
      setOutdated((before) => (wasLong ? 'all' : (before ?? 'notifications')));
    });
    return () => {
      clearInterval(timer);
      end();
    };
  }, []);

  useEffect(() => {
    if (!outdated || !isOnline) return;
    setOutdated(null);
    if (outdated === 'all') fireRefreshEvents('cameBackAfterLong');
    AppEvents.fire('inappnotification:refresh');
  }, [outdated, isOnline]);
}

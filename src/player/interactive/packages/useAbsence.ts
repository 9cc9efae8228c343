import { useEffect, useEffectEvent } from 'react';
import { type Moment, passedSince, thisMoment } from '../../../core/dates/measuredTime';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { appState } from '../../../platform/appState';

/** How long the learner may leave the app while content is open, in milliseconds. */
const allowance = () =>
  Math.abs(Number(ApplicationSettingsHelper.getInteractiveTabSwitchThreshold) || 0) * 1000;

/** Calls `onTooLong` when the learner has been away from the app for longer than the organisation allows. */
export function useAbsence(onTooLong: () => void) {
  const end = useEffectEvent(onTooLong);
  useEffect(() => {
    let leftAt: Moment | null = null;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const stopListening = appState.subscribe((next) => {
      clearTimeout(timer);
      const limit = allowance();
      if (next !== 'active') {
        leftAt ??= thisMoment();
        if (limit > 0) timer = setTimeout(end, limit);
        else end();
        return;
      }
      // Phones may stop timers in the background, so check the time again when the learner is back.
      const isTooLong = leftAt !== null && limit > 0 && passedSince(leftAt) >= limit;
      leftAt = null;
      if (isTooLong) end();
    });
    return () => {
      clearTimeout(timer);
      stopListening();
    };
  }, []);
}

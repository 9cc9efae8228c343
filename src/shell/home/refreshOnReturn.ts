import { passedSince, thisMoment } from '../../core/dates/measuredTime';
import { type Change, fireRefreshEvents } from '../../core/events/refreshEvents';
import { appState } from '../../platform/appState';
import { LONG_ABSENCE } from './useLongAbsence';

/**
 * Call this when something opens outside the app: once the user is back, it reloads what has changed there.
 * After a long absence everything reloads anyway, and would do so twice.
 */
export function refreshOnReturn(change: Change) {
  const left = thisMoment();
  appState.onReturn(() => {
    if (passedSince(left) <= LONG_ABSENCE) fireRefreshEvents(change);
  });
}

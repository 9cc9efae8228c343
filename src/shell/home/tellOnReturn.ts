import { type Moment, passedSince, thisMoment } from '../../core/dates/measuredTime';
import { type Change, fireRefreshEvents } from '../../core/events/refreshEvents';
import { appState } from '../../platform/appState';
import { LONG_ABSENCE } from './useLongAbsence';

/**
 * Tells of a change that happens outside the app once the user is back. After a long absence everything reloads
 * anyway, and would do so twice.
 */
export function tellOnReturn(change: Change) {
  let left: Moment | undefined;
  const end = appState.subscribe((state) => {
    if (state !== 'active') {
      left ??= thisMoment();
      return;
    }
    end();
    if (!left || passedSince(left) <= LONG_ABSENCE) fireRefreshEvents(change);
  });
}

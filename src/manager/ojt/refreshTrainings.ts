import { AppEvents } from '../../core/events/AppEvents';

/** A training has come to its end, or its result has been read. */
export function refreshTrainings() {
  AppEvents.fire('peopleEvaluation:refresh');
  AppEvents.fire('refreshOjtList');
}

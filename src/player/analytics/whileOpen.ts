import { forThisSession } from '../../core/requests/forThisSession';
import { appState } from '../../platform/appState';
import { deviceInfo } from '../../platform/device';
import { inTime } from './inTime';

/** Whether the app is a browser's page that may close at any moment. */
export const isPageLeft = () => deviceInfo.isBrowser && appState.current() === 'background';

/**
 * Waits for `work` as `inTime` does, but no longer than until a browser's page is left. Never resolves after a logout:
 * what follows would be done in the name of the next person.
 */
export function whileOpen<Result>(work: Promise<Result>): Promise<Result | undefined> {
  let stopListening = () => {};
  const leaving = new Promise<undefined>((resolve) => {
    stopListening = appState.subscribe(() => isPageLeft() && resolve(undefined));
  });
  return forThisSession(Promise.race([inTime(work), leaving]).finally(stopListening));
}

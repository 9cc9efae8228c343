import { AppHelper } from '../../core/AppHelper';
import { forThisSession } from '../../core/requests/forThisSession';
import { isSamePerson } from '../../core/session/session';
import { appState } from '../../platform/appState';
import { deviceInfo } from '../../platform/device';
import { inTime } from './inTime';

/** Whether the app is a browser's page that may close at any moment. */
export const isPageLeft = () => deviceInfo.isBrowser && appState.current() === 'background';

/**
 * Waits for `work` as `inTime` does, but no longer than until a browser's page is left. Never resolves after a logout:
 * what follows would be done in the name of the next person.
 */
export async function whileOpen<Result>(work: Promise<Result>): Promise<Result | undefined> {
  const user = AppHelper.getAppUser();
  let stopListening = () => {};
  const leaving = new Promise<undefined>((resolve) => {
    stopListening = appState.subscribe(() => isPageLeft() && resolve(undefined));
  });
  const result = await forThisSession(Promise.race([inTime(work), leaving]).finally(stopListening));
  // If the session had ended before, that isn't noticed: somebody else may have signed in since.
  return isSamePerson(user, AppHelper.getAppUser()) ? result : new Promise(() => {});
}

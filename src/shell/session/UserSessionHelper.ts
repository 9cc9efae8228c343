import { AppHelper } from '../../core/AppHelper';
import { type AjaxFailure, MethodTypes } from '../../core/requests/AjaxCaller';
import { requestText } from '../../core/requests/request';
import { AccountApiPaths } from './AccountApiPaths';

const INTERVAL = 120_000;
const APP_STATES = ['active', 'inactive', 'background'];

type FailureCallback = (status: number | '', reason?: unknown) => void;

/** Reports to the server every two minutes that the session is in use, and once that it has ended. */
export class UserSessionHelper {
  static currentAppState = 'active';
  static isUserLoggedIn = false;
  private static onFailure: FailureCallback | null = null;
  private static tick: ReturnType<typeof setTimeout> | undefined;

  static setUserLoggedInStatus(isLoggedIn: boolean) {
    UserSessionHelper.isUserLoggedIn = isLoggedIn;
  }

  static setCallBackForAJAXFailure(callback: FailureCallback | null) {
    UserSessionHelper.onFailure = callback;
  }

  static handleAppStateChange(state: string) {
    if (APP_STATES.includes(state)) UserSessionHelper.currentAppState = state;
  }

  static initializeUserSessionTimer() {
    clearTimeout(UserSessionHelper.tick);
    UserSessionHelper.tick = setTimeout(UserSessionHelper.keepAlive, INTERVAL);
  }

  private static keepAlive = async () => {
    if (UserSessionHelper.isUserLoggedIn && UserSessionHelper.currentAppState === 'active') {
      try {
        await UserSessionHelper.updateUserSession(false);
      } catch (status) {
        UserSessionHelper.onFailure?.('', status);
      }
    }
    UserSessionHelper.initializeUserSessionTimer();
  };

  /**
   * Reports to the server that the session is in use or has ended; rejects with the HTTP status. People who
   * may work offline need no server. The app-wide alerts ignore a failed logout: its screen shows it.
   */
  static updateUserSession(isLoggedOut: boolean, suppressEvents = isLoggedOut): Promise<string | undefined> {
    const user = AppHelper.getAppUser();
    if (user?.allowOffline() && !AppHelper.getOnlineStatus()) return Promise.resolve(undefined);
    const { STUDENT, LEARNER } = AppHelper.UserContexts;
    return requestText({
      serviceUrl: AppHelper.getApiUrl(AccountApiPaths.UPDATE_USER_SESSION),
      callType: MethodTypes.POST,
      parameterString: JSON.stringify({
        isLoggedOut,
        lastLoggedinMode: user?.isK12Segment() ? STUDENT : LEARNER,
      }),
      suppressEvents,
    }).catch(({ status }: AjaxFailure) => Promise.reject(status));
  }
}

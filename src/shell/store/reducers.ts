import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { type AppAction, AppActionTypes, LoginViewStates } from './actionTypes';

/** The state of the login screen. The sign-in adds fields of its own, such as functions. */
export interface LoginDetails {
  isAutoLogin: boolean;
  failureCode: any;
  failureMessage: string;
  loginViewState: number;
}

interface UserDetails {
  authenticatedUser: any;
  isAuthenticated: boolean;
  currentLanguage: string | undefined;
}

const initialLogin: LoginDetails = {
  isAutoLogin: true,
  failureCode: null,
  failureMessage: '',
  loginViewState: LoginViewStates.NORMAL,
};

export function loginDetails(state = initialLogin, action: AppAction): LoginDetails {
  const failed = (failureCode: unknown) => ({
    ...state,
    failureCode,
    loginViewState: LoginViewStates.LOGIN_ERROR,
    isAutoLogin: !AppHelper.allowLogin(),
  });
  switch (action.type) {
    case AppActionTypes.LOGIN_REQUEST_PENDING:
      return { ...state, failureCode: null, loginViewState: LoginViewStates.SIGNING_IN };
    case AppActionTypes.LOGIN_REQUEST_FAILED:
      return failed(-1);
    case AppActionTypes.LOGIN_LEARNER_CONTEXT_ERROR:
      return failed('learneronly');
    case AppActionTypes.LOGIN_UPDATE_STATE:
      return { ...state, ...action.data };
    case AppActionTypes.LOGIN_SHOW_FORGOTPASSWORD:
      return { ...state, loginViewState: LoginViewStates.FORGOT_PASSWORD };
    case AppActionTypes.LOGIN_SHOW_GUESTREGISTER:
      return { ...state, loginViewState: LoginViewStates.GUEST_LOGIN };
    case AppActionTypes.LOGOUT_USER:
      return { ...initialLogin, isAutoLogin: false };
    case AppActionTypes.NAVIGATION_RESET:
      return initialLogin;
    default:
      return state;
  }
}

/** Copies the user with its class: methods still work, and later changes don't reach the store. */
const copyOf = (user: any) => (user ? Object.assign(Object.create(Object.getPrototypeOf(user)), user) : user);

export function makeUserDetails(firstLanguage: string | undefined) {
  const initialUser: UserDetails = {
    authenticatedUser: null,
    isAuthenticated: false,
    currentLanguage: firstLanguage,
  };
  return (state = initialUser, action: AppAction): UserDetails => {
    switch (action.type) {
      case AppActionTypes.LOGIN_SET_AUTH_USER:
        return {
          ...state,
          authenticatedUser: copyOf(action.data.authenticatedUser),
          isAuthenticated: action.data.isAuthenticated,
        };
      case AppActionTypes.CHANGE_LANGUAGE:
        return { ...state, currentLanguage: CurrentLanguage.languageKey };
      case AppActionTypes.LOGIN_REQUEST_PENDING:
      case AppActionTypes.LOGOUT_USER:
      case AppActionTypes.NAVIGATION_RESET:
      case AppActionTypes.APP_CLOSE:
        return initialUser;
      default:
        return state;
    }
  };
}

export const navigationDetails = (): null => null;

const initialNetwork = { isConnected: false, showOfflineView: false };

export function netInfo(state = initialNetwork, action: AppAction) {
  switch (action.type) {
    case AppActionTypes.CHECK_CONNECTION: {
      const isConnected = action.isConnected === true;
      AppHelper.setOnlineStatus(isConnected);
      return { ...state, isConnected };
    }
    case AppActionTypes.SHOW_OFFLINE_VIEW:
      return { ...state, showOfflineView: true };
    case AppActionTypes.HIDE_OFFLINE_VIEW:
      return { ...state, showOfflineView: false };
    default:
      return state;
  }
}

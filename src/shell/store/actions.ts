import { AppActionTypes } from './actionTypes';
import type { LoginDetails } from './reducers';

export const updateState = (data: Partial<LoginDetails>) => ({
  type: AppActionTypes.LOGIN_UPDATE_STATE,
  data,
});

export const logOut = () => ({ type: AppActionTypes.LOGOUT_USER });

export const appClose = () => ({ type: AppActionTypes.APP_CLOSE });

export const changeLanguage = () => ({ type: AppActionTypes.CHANGE_LANGUAGE });

export const goOffline = () => ({ type: AppActionTypes.SHOW_OFFLINE_VIEW });

export const goOnline = () => ({ type: AppActionTypes.HIDE_OFFLINE_VIEW });

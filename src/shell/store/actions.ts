import { AppActionTypes } from './actionTypes';

export const updateState = (data: Record<string, any>) => ({ type: AppActionTypes.LOGIN_UPDATE_STATE, data });

export const logOut = () => ({ type: AppActionTypes.LOGOUT_USER });

export const appClose = () => ({ type: AppActionTypes.APP_CLOSE });

export const changeLanguage = () => ({ type: AppActionTypes.CHANGE_LANGUAGE });

export const goOffline = () => ({ type: AppActionTypes.SHOW_OFFLINE_VIEW });

export const goOnline = () => ({ type: AppActionTypes.HIDE_OFFLINE_VIEW });

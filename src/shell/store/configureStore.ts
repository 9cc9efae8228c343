import { type Middleware, configureStore as makeStore } from '@reduxjs/toolkit';
import { AppHelper } from '../../core/AppHelper';
import { network } from '../../platform/network';
import { AppActionTypes } from './actionTypes';
import { loginDetails, makeUserDetails, navigationDetails, netInfo } from './reducers';

export const checkConnection = (isConnected: boolean) => ({
  type: AppActionTypes.CHECK_CONNECTION,
  isConnected,
});

/** Asks once, at the start, whether there is a network. */
export const middleware: Middleware = ({ dispatch }) => {
  network.getState().then(
    (state) => dispatch(checkConnection(state.isConnected !== false)),
    () => {},
  );
  return (next) => (action) => next(action);
};

export function configureStore() {
  return makeStore({
    reducer: {
      loginDetails,
      userDetails: makeUserDetails(AppHelper.AppLanguages[0]?.key),
      navigationDetails,
      netInfo,
    },
    // The slices hold functions and records that are written to later.
    middleware: (defaults) =>
      defaults({ serializableCheck: false, immutableCheck: false }).concat(middleware),
  });
}

export type AppStore = ReturnType<typeof configureStore>;
export type AppState = ReturnType<AppStore['getState']>;
export type AppDispatch = AppStore['dispatch'];

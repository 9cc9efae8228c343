import {
  applyMiddleware,
  combineReducers,
  legacy_createStore,
  type Middleware,
  type ThunkMiddleware,
} from '@reduxjs/toolkit';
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

/** An action may be a function, which then gets the store. */
const thunk: ThunkMiddleware = ({ dispatch, getState }) => {
  return (next) => (action) =>
    typeof action === 'function' ? action(dispatch, getState, undefined) : next(action);
};

/** The toolkit's own function would make the login form load all parts of the toolkit that features use. */
export function configureStore() {
  const reducer = combineReducers({
    loginDetails,
    userDetails: makeUserDetails(AppHelper.AppLanguages[0]?.key),
    navigationDetails,
    netInfo,
  });
  return legacy_createStore(reducer, applyMiddleware(thunk, middleware));
}

export type AppStore = ReturnType<typeof configureStore>;
export type AppState = ReturnType<AppStore['getState']>;
export type AppDispatch = AppStore['dispatch'];

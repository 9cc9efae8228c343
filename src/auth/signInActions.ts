import { goOffline, goOnline, updateState } from '../shell/store/actions';
import { authenticateUser } from './authenticateUser';
import { proceedGuestLogin } from './proceedGuestLogin';

/** The store actions that the signed-out screens use. */
export const signInActions = { authenticateUser, proceedGuestLogin, updateState, goOnline, goOffline };

import { AppHelper } from '../core/AppHelper';
import type { Navigation } from '../core/Navigation';
import { updateState } from '../shell/store/actions';
import { AppActionTypes } from '../shell/store/actionTypes';
import type { AppDispatch } from '../shell/store/configureStore';
import { authenticateUser } from './authenticateUser';
import { beginSignIn } from './beginSignIn';
import { getAuthUrl } from './getAuthUrl';
import { type GuestRecord, proceedRegisterGuestURl } from './proceedRegisterGuestURl';
import { showSignInFailure } from './showSignInFailure';

/** Registers a visitor of a live session and signs them in. */
export const proceedGuestLogin =
  (guest: GuestRecord, navigation: Navigation) => async (dispatch: AppDispatch) => {
    const isOvertaken = beginSignIn();
    dispatch({ type: AppActionTypes.LOGIN_REQUEST_PENDING });
    // Clear the last failure's message, or it would be shown for the next failure.
    dispatch(updateState({ failureMessage: '' }));
    let request: Awaited<ReturnType<typeof proceedRegisterGuestURl>>;
    try {
      // Somebody else's session may still be in memory: a server would take the visitor for that person.
      AppHelper.forgetUserToken();
      await getAuthUrl({ clientIdentifier: guest.dbPointer });
      request = await proceedRegisterGuestURl(guest);
      if (!request.stringParameter) throw new Error('The server has no way in for this visitor');
    } catch (failure) {
      if (!isOvertaken()) showSignInFailure(failure, dispatch);
      return;
    }
    if (isOvertaken()) return;
    await dispatch(authenticateUser(request, navigation));
  };

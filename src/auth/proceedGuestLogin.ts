import type { Navigation } from '../core/Navigation';
import { updateState } from '../shell/store/actions';
import { AppActionTypes } from '../shell/store/actionTypes';
import type { AppDispatch } from '../shell/store/configureStore';
import { authenticateUser } from './authenticateUser';
import { getAuthUrl } from './getAuthUrl';
import { type GuestRecord, proceedRegisterGuestURl } from './proceedRegisterGuestURl';
import { showSignInFailure } from './showSignInFailure';

/** Registers a visitor of a live session and signs them in. */
export const proceedGuestLogin =
  (guest: GuestRecord, navigation: Navigation) => async (dispatch: AppDispatch) => {
    dispatch({ type: AppActionTypes.LOGIN_REQUEST_PENDING });
    // Clear the last failure's message, or it would be shown for the next failure.
    dispatch(updateState({ failureMessage: '' }));
    let request: Awaited<ReturnType<typeof proceedRegisterGuestURl>>;
    try {
      await getAuthUrl({ clientIdentifier: guest.dbPointer });
      request = await proceedRegisterGuestURl(guest);
      if (!request.stringParameter) throw new Error('The server has no way in for this visitor');
    } catch (failure) {
      showSignInFailure(failure, dispatch);
      return;
    }
    await dispatch(authenticateUser(request, navigation));
  };

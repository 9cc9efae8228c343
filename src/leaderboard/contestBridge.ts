import { AppHelper } from '../core/AppHelper';
import { encodedToken, webAppUser } from '../webapps/webAppContext';

/** The message by which a page of the contests says that it is ready. */
export const CONTEST_PAGE_READY = 'Contest-Listing-Request';

/** The session in the form that the contests' web app reads. The contests are in English only. */
export function contestContext() {
  const { userId, firstName, lastName, dbPointer } = webAppUser();
  return {
    type: 'Contest-admin-access-token',
    contestAdminData: {
      accessToken: encodedToken(),
      languageKey: 'en',
      terminologyInfoString: '',
      userId,
      vantemorApi: AppHelper.getServerUrl(),
      contestApi: AppHelper.MicroServiceTypes.CONTEST,
      user: { userId, userName: `${firstName} ${lastName}`, dbPointer },
    },
  };
}

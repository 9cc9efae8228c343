import { AppHelper } from '../core/AppHelper';
import { encodedToken, webAppUser } from '../webapps/webAppContext';

/** How a page of the contests says that it is there. */
export const CONTEST_PAGE_READY = 'Contest-Listing-Request';

/** Who is signed in, as the contests read it. They speak English only. */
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

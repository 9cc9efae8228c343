import { AppHelper } from '../core/AppHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { TerminologyHelper } from '../core/languages/TerminologyHelper';
import { CurrentTheme } from '../core/theme/CurrentTheme';

/** The access token, encoded as most web apps expect it. */
export const encodedToken = () => encodeURIComponent(AppHelper.retrieveUserToken());

/** Who is signed in, under the names that web apps read. */
export function webAppUser() {
  const { userId, dbPointer, userName, firstName, lastName } = AppHelper.getAppUser();
  return { userId, dbPointer: dbPointer || AppHelper.getDbPointer(), userName, firstName, lastName };
}

/** The session as the web apps for trainings read it. Call this for each reply, as the session may change. */
export const webAppContext = () => ({
  accessToken: encodedToken(),
  languageKey: CurrentLanguage.languageKey,
  terminologyInfoString: TerminologyHelper.retrieveUserTerminologyInfoString(),
  vantemorAPIUrl: AppHelper.getServerUrl(),
  user: webAppUser(),
  themeColor: CurrentTheme.Theme.PRIMARYCOLOR,
  ojtMicroServiceApiUrl: AppHelper.MicroServiceTypes.OJT,
});

import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { CachedSkillHelper } from '../../models/CachedSkillHelper';
import { clearSessionServices } from './sessionServices';
import { UserSessionHelper } from './UserSessionHelper';

/** Ends what runs by itself while somebody is signed in. */
export function stopSession() {
  // The next keep-alive request would be refused, with an alert over the login form.
  UserSessionHelper.setUserLoggedInStatus(false);
  clearSessionServices();
  CachedSkillHelper.clearCache();
  // Otherwise, a live session would continue over the login form.
  AppEvents.fire('liveClass:hideQuorbiaIcon');
}

/** Deletes what could open the session again. The user object stays, because open screens read it. */
export function forgetSession() {
  AppHelper.forgetUserToken();
  const user = AppHelper.getAppUser();
  if (user) Object.assign(user, { refreshToken: null, intermediateToken: null, password: '' });
  // Otherwise the next person would get the language that this one has picked on the login screen.
  CurrentLanguage.setLangSwitchedInLogin = false;
}

import { AppHelper } from '../../core/AppHelper';
import type { AppUser } from '../../core/session/types';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';

/** The user that crash reports name, where the organisation allows it. */
export const FirebaseHelper = {
  appUser: null as AppUser | null,

  initializeFirebase(user: AppUser | null = null): void {
    if (!user) {
      if (AppHelper.isDevMode) throw new Error('AppUser not available in FirebaseHelper');
      return;
    }
    if (!ApplicationSettingsHelper.isCrashlyticsEnabled) FirebaseHelper.appUser = null;
    else if (!AppHelper.isDevMode) FirebaseHelper.appUser = user;
  },
};

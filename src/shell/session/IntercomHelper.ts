import { AppHelper } from '../../core/AppHelper';
import type { AppUser } from '../../core/session/types';
import { messenger } from '../../platform/messenger';

const isOffered = () =>
  AppHelper.isIntercomAvailable() && !AppHelper.isInAppIntegration() && !AppHelper.isMairor();

/** The messenger that people use to reach their organisation's support. */
export const IntercomHelper = {
  appUser: null as AppUser | null,
  fcmToken: null as string | null,

  async initializeIntercom(user: AppUser | null = null, fcmToken: string | null = null): Promise<void> {
    if (!user) throw new Error('AppUser not available in Intercom');
    IntercomHelper.appUser = isOffered() ? user : null;
    if (!IntercomHelper.appUser) return;
    IntercomHelper.fcmToken = fcmToken;
    const { userName, dbPointer, email, clientSegment } = user;
    const name = [user.firstName, user.lastName].filter(Boolean).join(' ').trim();
    try {
      await messenger.register({ userId: `${userName}-${dbPointer}`, email, name });
      await messenger.updateUser({ email, name, attributes: { clientSegment, company: dbPointer } });
      await IntercomHelper.updateToken();
    } catch {
      // The messenger is not available then, but the sign-in continues.
    }
  },

  async showConversationsList(): Promise<void> {
    if (IntercomHelper.appUser) await messenger.open();
  },

  async updateToken(): Promise<void> {
    const { appUser, fcmToken } = IntercomHelper;
    if (appUser && fcmToken) await messenger.setPushToken(fcmToken);
  },

  async logout(): Promise<void> {
    if (IntercomHelper.appUser) await messenger.logout();
  },
};

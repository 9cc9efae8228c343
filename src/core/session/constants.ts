import { buildSettings } from '../../platform/buildSettings';

export const UserContexts = {
  SKILLMASTER: 1,
  LEARNER: 2,
  ADMINISTRATOR: 3,
  TEACHER: 4,
  STUDENT: 5,
  PARENT: 6,
  K12ADMINISTRATOR: 7,
} as const;

/** The `userStatus` of visitors who came to a live class by a link. */
export const GUEST_STATUS = 4;

export const sessionConstants = {
  UserContexts,
  SignInProvider: { LINKEDIN: 1, OFFICE365: 2, GOOGLE: 3, FACEBOOK: 4, KREISKEL: 5 } as const,
  AuthManager: { NORMAL: 1, LOGIN_WITH_ENCRYPTION: 5, INTERNAL_LOGIN: 10000 } as const,
  coachMarkOpenState: '1',
  introScreenOpenState: '1',
  termsAndConditionsOpenState: '1',
  otpOpenState: '1',
  cookieConsentAcceptedState: '1',
  coachMarkUnopenedState: '2',
  introScreenUnopenedState: '2',
  /** One key for every edition and the back end, so that each can read what another has encrypted. */
  EncryptionConstants: { KEY: buildSettings.ENCRYPTION_KEY, IV: buildSettings.ENCRYPTION_IV },
};

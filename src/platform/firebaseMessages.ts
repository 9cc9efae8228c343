export interface FirebaseMessages {
  /** The device's address at Firebase, or null in a build without it. Ask once Apple has given its own token. */
  getToken(): Promise<string | null>;
  deleteToken(): Promise<void>;
  /** The system waits for Firebase's part in each background message; this app has its own. */
  leaveBackgroundToApp(): Promise<void>;
}

/** Only iPhones need it: elsewhere the system's own token is one of Firebase. */
export const firebaseMessages: FirebaseMessages | null = null as FirebaseMessages | null;

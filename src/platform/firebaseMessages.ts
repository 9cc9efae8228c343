export interface FirebaseMessages {
  /**
   * The device's push token from Firebase, or null in a build without Firebase. Call this only after Apple
   * has given its own token.
   */
  getToken(): Promise<string | null>;
  deleteToken(): Promise<void>;
  /** Gives Firebase an empty background handler: the system waits for one, but the app has its own. */
  leaveBackgroundToApp(): Promise<void>;
}

/** Only iPhones need this: on Android, the system's push token already comes from Firebase. */
export const firebaseMessages: FirebaseMessages | null = null as FirebaseMessages | null;

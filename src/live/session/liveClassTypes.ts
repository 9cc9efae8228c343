/** Somebody in a class, perhaps a visitor without an account, who came by a link. */
export interface Participant {
  userName: string;
  userId: number;
  firstName: string;
  lastName: string;
  email: string;
  dbPointer: string;
}

export interface SessionDetails {
  sessionId: number | string;
  title: string;
  /** Above 0 once there is a recording. */
  recordingId?: number;
}

export interface ClassSettings {
  /** The app's key for the video service. */
  avKey?: string;
  /** Signs the tokens with which participants enter video sessions. */
  avSecret?: string;
}

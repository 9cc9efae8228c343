/** Who takes part: perhaps somebody without an account, who came by a link. */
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
  /** Of the video service. */
  avKey?: string;
  /** Signs the participants' way into its sessions. */
  avSecret?: string;
}

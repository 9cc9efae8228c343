/** A member of a team as the chat knows people: by `memberId`. */
export interface ChatMember {
  memberId?: number;
  name?: string;
  userFullName?: string;
  userName?: string;
  profilePic?: string | null;
}

/** One conversation, as the list shows it and the window opens it. */
export interface Conversation {
  /** The other person's id, or the team's. */
  itemId: number;
  /** The same as `itemId`, for team conversations. */
  teamId?: number;
  isTeam: boolean;
  name: string;
  userName?: string;
  profilePic?: string | null;
  members?: ChatMember[];
  conversationId?: string;
  enrolledTeamMemberCount?: number;
}

/** What somebody is in a team. */
export interface Membership {
  memberStatus?: number;
  memberRole?: number;
}

/** A team whose conversation one can write to. */
export interface ChatTeam {
  itemId: number;
  teamId: number;
  name: string;
  profilePic?: string | null;
  isDisabled?: boolean;
  members?: ChatMember[];
  enrolledTeamMemberCount?: number;
  /** The signed-in person's own membership. */
  memberDetails?: Membership[] | null;
}

export interface ChatUser {
  userId: number | string;
  userFullName?: string;
  userFirstName?: string;
  userLastName?: string;
  userName?: string;
  profilePic?: string | null;
}

export const UploadStatus = { UPLOADING: 1, UPLOADED: 2, FAILED: 3 } as const;

export type MessageType = 'text' | 'image' | 'video' | 'audio';

/** What somebody shared, as a card under the text. */
export interface MessageMetaData {
  /** One of `BuzzPostActionContextTypes`. */
  actionContext?: number;
  contextId?: number | string;
  actionUrl?: string;
  contextMeta?: {
    title?: string;
    description?: string;
    thumbnail?: string;
    moduleType?: number;
    artifactType?: number | string;
    sourceImageUrl?: string | null;
    navigateUrl?: string;
  };
}

/** A message as the database holds it. */
export interface MessageRecord {
  messageText?: string;
  sentBy: number;
  /** An entry for each reader, by keys of the database. */
  readBy?: Record<string, { userId: number; seenOn: number }> | null;
  /** "S" sent, "D" delivered. */
  status?: string;
  conversationId: string;
  sentOn: number;
  messageId: string;
  type?: string;
  /** The stored address of any attachment. */
  imageUrl?: string;
  uploadStatus?: number | '';
  metaData?: MessageMetaData;
}

/** A message that this device sends. */
export interface OutgoingMessage {
  text: string;
  sentOn: number;
  displayName: string;
  author: string;
  userId: number;
  messageId: string;
  conversationId: string;
  readBy: [];
  type: string;
  imageUrl: string;
  uploadStatus?: number;
  metaData?: MessageMetaData;
}

/** Who gets a message. */
export interface SendTarget {
  itemId: number;
  isTeam: boolean;
  members?: { memberId?: number; itemId?: number }[];
}

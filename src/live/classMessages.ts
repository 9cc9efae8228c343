import type { LiveModule } from './LiveModule';

// What a live class says on its channel. The teacher's page speaks the same.

type Operation = typeof LiveModule.SocketOperations;

export interface ClassPerson {
  userName: string;
  displayName: string;
  /** Its client id, and the channel on which it is addressed alone. */
  socketId: string;
  userType?: number;
}

/** How a message travels: to everybody in the class, or to the one whose socket id is given. */
export const SendType = { EVERYBODY: 1, ONE: 2 } as const;

export const RoomType = { PUBLIC: 1, PRIVATE: 2 } as const;

export interface ChatMessagePayload {
  action: Operation['SENDCHATMESSAGE'];
  chatRoomId: string;
  roomType: number;
  chatMessage: {
    message: string;
    messageId: string;
    time: number;
    messageType: 1;
    isSelf: true;
    author: ClassPerson;
  };
  roomOwner: Partial<ClassPerson>;
  roomUsers?: Partial<ClassPerson>[];
  sessionId: number | string;
}

/** How the class stands. It answers whoever asked for the backlog, and tells everybody when the teacher comes. */
export interface BacklogPayload {
  action: Operation['SENDBACKLOG'];
  teacher: ClassPerson | null;
  isChatBlocked: boolean;
  areMicsDisabled: boolean;
  /** Whoever speaks is seen, too. */
  areCamerasOn: boolean;
  /** Names the session that carries sound and picture, while there is one. */
  avSessionId: string | null;
  /** Where the class begins in the channel's history. */
  startTimeToken: number | string;
}

export interface JoinDetailsPayload {
  action: Operation['SENDJOINDETAILS'];
  user: ClassPerson;
  fromMobileDevice: true;
}

/** What a learner reads of a chat message. */
export interface HeardChatMessage extends Pick<ChatMessagePayload, 'action' | 'roomType'> {
  chatMessage: Omit<ChatMessagePayload['chatMessage'], 'messageType' | 'isSelf'>;
}

/** What the teacher's side says to learners. */
export type ClassMessage =
  | BacklogPayload
  | HeardChatMessage
  | { action: Operation['BLOCKORUNBLOCKCHAT']; isBlocked: boolean }
  | { action: Operation['STUDENTMICACTIVATION']; isDisabled: boolean }
  /** Whoever speaks is seen, too. */
  | { action: Operation['STUDENTVIDEOABROADCAST']; isOn: boolean }
  | { action: Operation['START_TEACHER_BROADCAST']; avSessionId: string }
  | { action: Operation['STOP_TEACHER_BROADCAST'] }
  /** The sender wants to know how sound and picture arrive, until it says that it does not any more. */
  | { action: Operation['REQUESTPARTICIPANTINFO'] }
  | { action: Operation['STOPLIVESTATS'] }
  | { action: Operation['ENDSESSION']; sessionId: number | string };

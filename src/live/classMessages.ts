import type { LiveModule } from './LiveModule';

// The messages on the channel of a live class. The teacher's page uses the same ones.

type Operation = typeof LiveModule.SocketOperations;

export interface ClassPerson {
  userName: string;
  displayName: string;
  /** The person's client id, which is also the channel for messages to them alone. */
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

/** The state of the class, sent to learners who ask for it, and to everybody when the teacher comes. */
export interface BacklogPayload {
  action: Operation['SENDBACKLOG'];
  teacher: ClassPerson | null;
  isChatBlocked: boolean;
  areMicsDisabled: boolean;
  /** Whether the camera is on as well for whoever speaks. */
  areCamerasOn: boolean;
  /** The id of the session that carries sound and picture; null while there is none. */
  avSessionId: string | null;
  /** Where the class begins in the channel's history. */
  startTimeToken: number | string;
}

export interface JoinDetailsPayload {
  action: Operation['SENDJOINDETAILS'];
  user: ClassPerson;
  fromMobileDevice: true;
}

/** The fields of a chat message that learners read. */
export interface HeardChatMessage extends Pick<ChatMessagePayload, 'action' | 'roomType'> {
  chatMessage: Omit<ChatMessagePayload['chatMessage'], 'messageType' | 'isSelf'>;
}

/** The messages that a learner's app handles. */
export type ClassMessage =
  | BacklogPayload
  | HeardChatMessage
  | { action: Operation['BLOCKORUNBLOCKCHAT']; isBlocked: boolean }
  | { action: Operation['STUDENTMICACTIVATION']; isDisabled: boolean }
  /** Whether the camera is on as well for whoever speaks. */
  | { action: Operation['STUDENTVIDEOABROADCAST']; isOn: boolean }
  | { action: Operation['START_TEACHER_BROADCAST']; avSessionId: string }
  | { action: Operation['STOP_TEACHER_BROADCAST'] }
  /** The sender asks for statistics about the received sound and picture, until `STOPLIVESTATS`. */
  | { action: Operation['REQUESTPARTICIPANTINFO'] }
  | { action: Operation['STOPLIVESTATS'] }
  | { action: Operation['ENDSESSION']; sessionId: number | string };

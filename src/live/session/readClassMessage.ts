import { isRecord, readId, readNumber, readRecord, readText, readTime } from '../../core/lib/readValues';
import { type ClassMessage, type ClassPerson, RoomType } from '../classMessages';
import { LiveModule } from '../LiveModule';

const operations = LiveModule.SocketOperations;

/** Reads a person; null without a user name, which tells people apart. */
export function readPerson(value: unknown): ClassPerson | null {
  const { userName, displayName, socketId, userType } = readRecord(value);
  if (!readText(userName)) return null;
  return {
    userName,
    displayName: readText(displayName) || userName,
    socketId: readText(socketId),
    userType: readNumber(userType, 0) || undefined,
  };
}

function readChatMessage(value: Record<string, any>): ClassMessage | null {
  const { message = '', messageId, time: sentOn, author: writer } = readRecord(value.chatMessage);
  const author = readPerson(writer);
  if (!author || typeof message !== 'string') return null;
  const time = readTime(sentOn);
  return {
    action: operations.SENDCHATMESSAGE,
    // Any other type counts as private: then the sender has to be the author.
    roomType: readNumber(value.roomType, 0) === RoomType.PUBLIC ? RoomType.PUBLIC : RoomType.PRIVATE,
    chatMessage: {
      message,
      messageId: readText(messageId) || `${author.userName}${time}`,
      time: time || Date.now(),
      author,
    },
  };
}

/** Reads a message for learners; null for others. Anybody in the class can write anything to its channel. */
export function readClassMessage(value: unknown): ClassMessage | null {
  if (!isRecord(value)) return null;
  const { action } = value;
  switch (action) {
    case operations.SENDCHATMESSAGE:
      return readChatMessage(value);
    case operations.SENDBACKLOG:
      return {
        action,
        teacher: readPerson(value.teacher),
        isChatBlocked: Boolean(value.isChatBlocked),
        areMicsDisabled: Boolean(value.areMicsDisabled),
        areCamerasOn: Boolean(value.areCamerasOn),
        avSessionId: readText(value.avSessionId) || null,
        startTimeToken: readId(value.startTimeToken) ?? 0,
      };
    case operations.BLOCKORUNBLOCKCHAT:
      return { action, isBlocked: Boolean(value.isBlocked) };
    case operations.STUDENTMICACTIVATION:
      return { action, isDisabled: Boolean(value.isDisabled) };
    case operations.STUDENTVIDEOABROADCAST:
      return { action, isOn: Boolean(value.isOn) };
    case operations.START_TEACHER_BROADCAST:
      return { action, avSessionId: readText(value.avSessionId) };
    case operations.ENDSESSION:
      return { action, sessionId: readId(value.sessionId) ?? 0 };
    case operations.STOP_TEACHER_BROADCAST:
    case operations.REQUESTPARTICIPANTINFO:
    case operations.STOPLIVESTATS:
      return { action };
    default:
      return null;
  }
}

import { AppHelper } from '../../core/AppHelper';
import { logFailure } from '../../models/logFailure';
import { type ChannelClient, createChannelClient } from '../../platform/channels';
import { randomUUID } from '../../platform/random';
import { type ClassMessage, RoomType, SendType } from '../classMessages';
import { LiveModule } from '../LiveModule';
import { classChannel, organisationChannel, participantId } from '../signalling/channelNames';
import { MessagePool, type Received, splitMessage } from '../signalling/longMessages';
import { readClassMessage } from './readClassMessage';

const {
  BLOCKORUNBLOCKCHAT,
  ENDSESSION,
  SENDBACKLOG,
  SENDCHATMESSAGE,
  START_TEACHER_BROADCAST,
  STOP_TEACHER_BROADCAST,
  STUDENTMICACTIVATION,
  STUDENTVIDEOABROADCAST,
} = LiveModule.SocketOperations;
/** Actions that count only when a teacher sends them. */
const STEERING: readonly number[] = [
  SENDBACKLOG,
  ENDSESSION,
  BLOCKORUNBLOCKCHAT,
  STUDENTMICACTIVATION,
  STUDENTVIDEOABROADCAST,
  START_TEACHER_BROADCAST,
  STOP_TEACHER_BROADCAST,
];
const PRESENCE_TIMEOUT = 30;
const PAGE = 100;

interface Participant {
  userName: string;
  dbPointer: string;
}

export interface Heard {
  message: ClassMessage;
  /** The sender's client id. */
  source: string;
}

/** The learner's connection to the channels of one class. */
export class ClassConnection {
  /** How others in the class address this participant. */
  readonly socketId: string;
  private readonly channel: string;
  private readonly organisation: string;
  /** Tells this device from another one on which the same person is in the class. */
  private readonly pubNubIdentifier = randomUUID();
  private readonly pool = new MessagePool();
  private readonly hear: (heard: Heard) => void;
  private client: ChannelClient | null = null;
  /**
   * The client ids of everybody who was ever here as a teacher: the last message of a class may come from one
   * who has already left.
   */
  private readonly teachers = new Set<string>();
  private runningCheck: Promise<unknown> | null = null;

  constructor(
    { userName, dbPointer }: Participant,
    sessionId: number | string,
    hear: (heard: Heard) => void,
  ) {
    this.socketId = participantId(dbPointer, userName);
    this.channel = classChannel(dbPointer, sessionId);
    this.organisation = organisationChannel(dbPointer);
    this.hear = hear;
  }

  private open(): ChannelClient {
    this.client ??= createChannelClient({
      ...AppHelper.getPubnubKey(),
      uuid: this.socketId,
      presenceTimeout: PRESENCE_TIMEOUT,
    });
    return this.client;
  }

  /** Checks whether a teacher is in the class, and whether the same person is in it on another device. */
  async checkOccupants() {
    const { channels } = await this.open().hereNow({ channels: [this.channel] });
    const occupants = Object.values(channels).flatMap((channel) => channel.occupants);
    const teachers = occupants.filter(({ state }) => state?.isTeacher === true);
    for (const { uuid } of teachers) this.teachers.add(uuid);
    return {
      hasTeacher: teachers.length > 0,
      isDuplicate: occupants.some(
        ({ uuid, state }) =>
          uuid === this.socketId &&
          Boolean(state?.uniqueIdentifer) &&
          state.uniqueIdentifer !== this.pubNubIdentifier,
      ),
    };
  }

  /** Joins the class. Resolves once replies can reach this participant. */
  async join(): Promise<void> {
    const client = this.open();
    client.addListener(({ message, publisher, channel }) => {
      if (publisher === client.uuid || channel === this.organisation) return;
      this.handleIncomingMessage({ message, source: publisher, channel });
    });
    client.subscribe({ channels: [this.channel, this.organisation], withPresence: true });
    client.subscribe({ channels: [client.uuid] });
    await client.whenSubscribed();
    const state = { isTeacher: false, uniqueIdentifer: this.pubNubIdentifier };
    // The class works without this state, which only tells a second device that this person is here.
    await client
      .setState({ channels: [this.channel], state })
      .catch((failure) => logFailure('ClassConnection', failure));
  }

  leave() {
    this.client?.unsubscribeAll();
    this.client?.stop();
    this.client = null;
  }

  /**
   * Anybody can write to the class's channel: the sender decides whether a message counts. Messages from the
   * history have no sender.
   */
  private handleIncomingMessage = (received: Received) => {
    const { source } = received;
    const message = readClassMessage(this.pool.take(received)?.message);
    if (!message) return;
    const heard = { message, source };
    if (message.action === SENDCHATMESSAGE) {
      const { author } = message.chatMessage;
      if (message.roomType === RoomType.PUBLIC || (source && author.socketId === source)) this.hear(heard);
    } else if (!source) return;
    else if (!STEERING.includes(message.action) || this.teachers.has(source)) this.hear(heard);
    else void this.hearTeacher(heard);
  };

  /** Only a teacher may send this message. The sender isn't known as one: checks whether they just joined. */
  private async hearTeacher(heard: Heard) {
    const { client } = this;
    const isTeacher = () => this.teachers.has(heard.source);
    // Check twice: a check that is already running may have begun before they joined.
    for (let checks = 0; checks < 2 && client && client === this.client && !isTeacher(); checks += 1) {
      this.runningCheck ??= this.checkOccupants()
        .catch((failure) => logFailure('ClassConnection', failure))
        .finally(() => {
          this.runningCheck = null;
        });
      await this.runningCheck;
    }
    if (client === this.client && isTeacher()) this.hear(heard);
  }

  /** Sends a message to the class or one person. The history keeps public chat messages for latecomers. */
  publishMessage(
    message: { action: number; [field: string]: unknown },
    sendType: number = SendType.EVERYBODY,
    socketId = '',
  ) {
    const isForEverybody = sendType === SendType.EVERYBODY;
    if (!this.client || !(isForEverybody || socketId)) return;
    for (const part of splitMessage(this.channel, message)) {
      this.client
        .publish({
          channel: isForEverybody ? this.channel : socketId,
          message: part,
          storeInHistory: isForEverybody && message.action === SENDCHATMESSAGE,
        })
        .catch((failure) => logFailure('ClassConnection', failure));
    }
  }

  /** Handles the messages of the class again, back to `end`, a time token. */
  async retrieveHistory(end: number | string): Promise<void> {
    let start: number | string | undefined;
    for (;;) {
      const page = await this.client?.history({ channel: this.channel, start, end });
      if (!page) return;
      for (const { entry } of page.messages) {
        this.handleIncomingMessage({ message: entry, source: '', channel: this.channel });
      }
      if (page.messages.length !== PAGE) return;
      start = page.startTimeToken;
    }
  }
}

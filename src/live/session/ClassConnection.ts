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
/** What only teachers may say. */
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

/** The learner's place on the channels of one class. */
export class ClassConnection {
  /** How others in the class address this participant. */
  readonly socketId: string;
  private readonly channel: string;
  private readonly organisation: string;
  /** Tells this visit from another one of the same person. */
  private readonly pubNubIdentifier = randomUUID();
  private readonly pool = new MessagePool();
  private readonly hear: (heard: Heard) => void;
  private client: ChannelClient | null = null;
  /** Whoever was seen here as one remains it: the last word of a class comes from somebody who has left since. */
  private readonly teachers = new Set<string>();
  private looking: Promise<unknown> | null = null;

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

  /** Whether the teacher is there, and whether the same person is, on another device. */
  async lookAround() {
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

  /** Resolves once answers reach this participant. */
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
    // A class goes on without it: it only tells a second device of the same person.
    await client
      .setState({ channels: [this.channel], state })
      .catch((failure) => logFailure('ClassConnection', failure));
  }

  leave() {
    this.client?.unsubscribeAll();
    this.client?.stop();
    this.client = null;
  }

  /** Everybody can write to the class: what counts is decided here, by the sender. The history names none. */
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

  /** Somebody may have come as a teacher since the last look. */
  private async hearTeacher(heard: Heard) {
    const { client } = this;
    const isTeacher = () => this.teachers.has(heard.source);
    // A look that is under way may have begun before they came.
    for (let looks = 0; looks < 2 && client && client === this.client && !isTeacher(); looks += 1) {
      this.looking ??= this.lookAround()
        .catch((failure) => logFailure('ClassConnection', failure))
        .finally(() => {
          this.looking = null;
        });
      await this.looking;
    }
    if (client === this.client && isTeacher()) this.hear(heard);
  }

  /** The history keeps what was said in public, for those who come later. */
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

  /** Hears again what was said in the class since `end`, a time token. */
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

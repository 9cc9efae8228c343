import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { logFailure } from '../../models/logFailure';
import { type ChannelClient, createChannelClient } from '../../platform/channels';
import type { LiveSession } from '../LiveClassHelper';
import { MessagePool, type Received } from './longMessages';

const PRESENCE_TIMEOUT = 300;
/**
 * Before each check, in milliseconds. The service's list may be 3 seconds old. The last pause is long: people
 * who lost their connection stay listed for that long.
 */
const PAUSES = [0, 3500, 10_000, 60_000, PRESENCE_TIMEOUT * 1000];

type Handler = (received: Received) => void;

export interface Leader {
  channel: string;
  uuid: string;
  /** What the leader's client sends about the session. */
  state: Record<string, any>;
}

export const hasBegun = (leaders: Leader[]) => leaders.length > 0;
/** True if nobody leads the session any more, or if the leader has announced its end. */
export const hasEnded = (source: string) => (leaders: Leader[]) =>
  leaders.length === 0 || leaders.some(({ uuid }) => uuid === source);

/** Listens on the channels of live sessions, and keeps those that are running. */
export class PubNubClient {
  readonly dbPointer: string;
  readonly apiSocketServerInstance: ChannelClient;
  readonly messageEventHandlers: Handler[] = [];
  activeSessions: LiveSession[] = [];
  isStopped = false;
  private readonly pool = new MessagePool();
  /** The channels of the sessions whose end has become known, in this order. */
  private readonly endedChannels: string[] = [];
  private readonly stopListening: () => void;

  constructor(dbPointer: string) {
    this.dbPointer = dbPointer;
    this.apiSocketServerInstance = createChannelClient({
      ...AppHelper.getPubnubKey(),
      uuid: Date.now(),
      presenceTimeout: PRESENCE_TIMEOUT,
    });
    this.stopListening = this.apiSocketServerInstance.addListener(({ message, publisher, channel }) => {
      if (publisher === this.apiSocketServerInstance.uuid) return;
      this.checkandParseMessage({ message, source: publisher, channel });
    });
  }

  private checkandParseMessage(received: Received) {
    const whole = this.pool.take(received);
    // Anything may arrive on a channel that many write to.
    if (whole?.message && typeof whole.message === 'object') {
      for (const handle of this.messageEventHandlers) handle(whole);
    }
  }

  /** Who leads the sessions of these channels. */
  protected async findLeaders(channels: string[]): Promise<Leader[]> {
    if (channels.length === 0) return [];
    const found = await this.apiSocketServerInstance.hereNow({ channels });
    return Object.values(found.channels).flatMap(({ name, occupants }) =>
      occupants
        .filter(({ state }) => state?.isTeacher === true || state?.isInstructor === true)
        .map(({ uuid, state }) => ({ channel: name, uuid, state })),
    );
  }

  /**
   * Anybody can announce the start or end of a session here. So this checks several times who leads it, and
   * calls `follow` once that confirms the news.
   */
  protected async confirm(
    channel: string,
    isTrue: (leaders: Leader[]) => boolean,
    follow: (leaders: Leader[]) => void,
  ): Promise<void> {
    const hasEndedSince = this.watchEnds();
    for (const pause of PAUSES) {
      await new Promise((resolve) => setTimeout(resolve, pause));
      if (this.isStopped) return;
      const leaders = await this.findLeaders([channel]).catch(() => null);
      if (hasEndedSince(channel)) return;
      if (!leaders || !isTrue(leaders)) continue;
      follow(leaders);
      return;
    }
  }

  protected rememberEnd(channel: string) {
    this.endedChannels.push(channel);
  }

  /**
   * Call this before asking who leads: the answer may be older than the end of a session. Returns whether the
   * session of a channel has ended since.
   */
  protected watchEnds(): (channel: string) => boolean {
    const before = this.endedChannels.length;
    return (channel) => this.endedChannels.includes(channel, before);
  }

  /**
   * Announces running sessions again, since lists that have just opened don't know them, unless they no longer
   * concern the learner. Those that nobody leads any more have ended while the phone slept.
   */
  protected async announceAgain(
    sessions: { session: LiveSession; channel: string }[],
    isConcerned: (session: LiveSession) => boolean = () => true,
  ): Promise<void> {
    const hasEndedSince = this.watchEnds();
    const leaders = await this.findLeaders(sessions.map(({ channel }) => channel)).catch(() => null);
    for (const { session, channel } of sessions) {
      if (hasEndedSince(channel) || !this.activeSessions.includes(session)) continue;
      // No answer doesn't mean that the session has ended.
      if (!leaders || leaders.some((leader) => leader.channel === channel)) {
        if (isConcerned(session)) AppEvents.fire('liveClass:started', [session]);
        continue;
      }
      this.rememberEnd(channel);
      this._checkAndRemoveFromActiveSessionsCollection(session);
      AppEvents.fire('liveClass:ended', [session]);
    }
  }

  /** Sends a message that the channel's history doesn't keep. */
  protected publish(channel: string, message: object) {
    this.apiSocketServerInstance
      .publish({ channel, message, storeInHistory: false })
      .catch((failure) => logFailure('PubNubClient', failure));
  }

  protected _checkAndPushIntoActiveSessionsCollection(session: LiveSession) {
    const isListed = this.activeSessions.some(({ liveSessionId }) => liveSessionId === session.liveSessionId);
    if (!isListed) this.activeSessions = [...this.activeSessions, session];
  }

  protected _checkAndRemoveFromActiveSessionsCollection({ liveSessionId }: LiveSession) {
    this.activeSessions = this.activeSessions.filter((session) => session.liveSessionId !== liveSessionId);
  }

  clearSessions() {
    this.activeSessions = [];
  }

  stop() {
    this.isStopped = true;
    this.stopListening();
    this.clearSessions();
    this.apiSocketServerInstance.unsubscribeAll();
    this.apiSocketServerInstance.stop();
  }
}

import { AppHelper } from '../../core/AppHelper';
import { logFailure } from '../../models/logFailure';
import { type ChannelClient, createChannelClient } from '../../platform/channels';
import type { LiveSession } from '../LiveClassHelper';
import { MessagePool, type Received } from './longMessages';

const PRESENCE_TIMEOUT = 300;

type Handler = (received: Received) => void;

/** Listens on the channels of live sessions, and keeps those that are running. */
export class PubNubClient {
  readonly dbPointer: string;
  readonly apiSocketServerInstance: ChannelClient;
  readonly messageEventHandlers: Handler[] = [];
  activeSessions: LiveSession[] = [];
  isStopped = false;
  private readonly pool = new MessagePool();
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

  /** Not kept in the channel's history. */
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

import { LearningPartnerTables } from '../../core/editions/LearningPartnerTables';
import { AppEvents } from '../../core/events/AppEvents';
import { isSameId } from '../../core/lib/isSameId';
import { readNumber, readRecord, readText } from '../../core/lib/readValues';
import { logFailure } from '../../models/logFailure';
import type { LiveSession } from '../LiveClassHelper';
import { LiveModule, SocketOperations } from '../LiveModule';
import type { Received } from './longMessages';
import { hasBegun, hasEnded, type Leader } from './PubNubClient';
import { PubNubV1Helper } from './PubNubV1Helper';
import { getModuleIdFromProviderSessionId, type LiveConfiguration } from './requests';

interface LiveEvent {
  sessionId: number | string;
  entityType?: number;
  sessionName?: string;
}

const { JOIN_SESSION_V2, END_SESSION_V2 } = SocketOperations;
const { ILT } = LiveModule.EntityType;

const eventOf = (channel: string, told: unknown): LiveEvent => {
  const { entityType, sessionName } = readRecord(told);
  return { sessionId: channel, entityType: readNumber(entityType, 0), sessionName: readText(sessionName) };
};
const eventOfLeader = ({ channel, state }: Leader) => eventOf(channel, state);

const filterLiveV2UpcomingSessions = ({ upcomingSessions }: LiveConfiguration): string[] =>
  (
    upcomingSessions?.findLast(
      ({ providerId }) => providerId === LearningPartnerTables.Partners.KORVAL_LIVE_V2,
    )?.upcomingSessionIds ?? []
  ).map(String);

/** Also watches for live events, each of which has a channel of its own. */
export class PubNubQuorbiaHelper extends PubNubV1Helper {
  private readonly upcomingSessions: string[];

  constructor(config: LiveConfiguration, dbPointer: string) {
    super(config, dbPointer);
    this.upcomingSessions = filterLiveV2UpcomingSessions(config);
    this.messageEventHandlers.push((received) => this.parseEventMessage(received));
    if (this.upcomingSessions.length > 0) {
      this.apiSocketServerInstance.subscribe({ channels: this.upcomingSessions });
    }
    void this.refreshQuorbiaSession();
  }

  /** Announces the running events again, and one that was not known yet: events are not announced again. */
  async refreshQuorbiaSession() {
    const known = this.activeSessions.flatMap((session) => {
      const id = session.entityType === ILT ? session.liveSessionId : session.eventId;
      return id === undefined ? [] : { session, channel: String(id) };
    });
    void this.announceAgain(known);
    const hasEndedSince = this.watchEnds();
    try {
      const leaders = await this.findLeaders(this.upcomingSessions);
      const isNew = ({ channel }: Leader) =>
        !hasEndedSince(channel) && !known.some((one) => one.channel === channel);
      const begun = leaders.find(isNew);
      if (begun && !this.isStopped) this.triggerJoinV2Session(eventOfLeader(begun));
    } catch (failure) {
      logFailure('PubNubQuorbiaHelper', failure);
    }
  }

  private parseEventMessage({ message, source }: Received) {
    const channel = this.upcomingSessions.find((id) => isSameId(id, message.message?.sessionId));
    if (!channel) return;
    if (message.action === JOIN_SESSION_V2) {
      void this.confirm(channel, hasBegun, ([leader]) => this.triggerJoinV2Session(eventOfLeader(leader)));
    }
    if (message.action === END_SESSION_V2) {
      const ended = eventOf(channel, message.message);
      void this.confirm(channel, hasEnded(source), () => {
        this.rememberEnd(channel);
        this.triggerEndV2Session(ended);
      });
    }
  }

  private triggerJoinV2Session(event: LiveEvent) {
    if (event.entityType !== ILT) {
      this.announceEvent('liveClass:started', event.sessionId);
      return;
    }
    const session = this.sessionOfEvent(event);
    this._checkAndPushIntoActiveSessionsCollection(session);
    AppEvents.fire('liveClass:started', [session]);
  }

  private triggerEndV2Session(event: LiveEvent) {
    if (event.entityType !== ILT) {
      this.announceEvent('liveClass:ended', event.sessionId);
      return;
    }
    const session = this.sessionOfEvent(event);
    AppEvents.fire('liveClass:ended', [session]);
    this._checkAndRemoveFromActiveSessionsCollection(session);
  }

  private announceEvent(news: 'liveClass:started' | 'liveClass:ended', eventId: number | string) {
    this.announce(news, { eventId }, getModuleIdFromProviderSessionId(eventId));
  }

  private sessionOfEvent = ({ sessionId, entityType, sessionName }: LiveEvent): LiveSession => ({
    liveSessionId: sessionId,
    entityType,
    isCorporate: true,
    sessionName,
    isLiveV2: true,
  });
}

import { AppEvents } from '../../core/events/AppEvents';
import { isSameId } from '../../core/lib/isSameId';
import { isRecord, readId } from '../../core/lib/readValues';
import { logFailure } from '../../models/logFailure';
import type { ActivityLaunch, LiveSession } from '../LiveClassHelper';
import { SocketOperations } from '../LiveModule';
import { classChannel, instructorChannel, organisationChannel } from './channelNames';
import type { Received } from './longMessages';
import { hasBegun, hasEnded, PubNubClient } from './PubNubClient';
import { getModuleIdFromSessionId, type LiveBatch, type LiveConfiguration } from './requests';

type Id = number | string;

interface BatchAnnouncement extends LiveBatch {
  batchId: Id;
}

const { JOIN_SESSION, END_SESSION, ACTIVITY_LAUNCH_MESSAGE, ACTIVITY_CLOSE_BY_INSTRUCTOR } = SocketOperations;

/** Watches for running classes of the learner's batches. */
export class PubNubV1Helper extends PubNubClient {
  protected liveBatches: LiveBatch[] = [];
  protected myBatches: Id[] = [];
  /** Announced sessions of batches that the learner isn't in, but may be added to. */
  private notMyLiveBatches: Id[] = [];
  private notMyBatches: BatchAnnouncement[] = [];
  private lastAnnouncement: Promise<void> = Promise.resolve();

  constructor(config: LiveConfiguration, dbPointer: string) {
    super(dbPointer);
    this.readBatches(config);
    this.messageEventHandlers.push((received) => this.parseClassMessage(received));
    void this.subscribetoV1Channel();
  }

  private readBatches({ liveBatches, myBatches }: LiveConfiguration) {
    this.liveBatches = liveBatches ?? [];
    this.myBatches = myBatches ?? [];
  }

  private async subscribetoV1Channel() {
    const client = this.apiSocketServerInstance;
    client.subscribe({ channels: [organisationChannel(this.dbPointer), client.uuid] });
    await client.whenSubscribed();
    this.checkLiveSessions();
  }

  /** Asks which classes are running. Their teachers reply. */
  private checkLiveSessions() {
    this.publish(instructorChannel(this.dbPointer), { isSessionLive: true });
  }

  private findLiveBatch = (sessionId: Id) =>
    this.liveBatches.find(({ liveSessionId }) => isSameId(liveSessionId, sessionId));

  private parseClassMessage({ message, source }: Received) {
    if (message.batchId) {
      this.handleBatchAnnouncement(message);
      return;
    }
    switch (message.action) {
      case JOIN_SESSION:
        this.handleSessionAnnouncement(message.session?.id, this.triggerJoinV1Session);
        break;
      case END_SESSION:
        this.handleSessionAnnouncement(message.sessionId, (id) => this.triggerEndV1Session(id, source));
        break;
      case ACTIVITY_LAUNCH_MESSAGE:
        if (readId(message.liveSessionId) !== undefined && isRecord(message.message)) {
          AppEvents.fire('liveClass:activityLaunch', message as ActivityLaunch);
        }
        break;
      case ACTIVITY_CLOSE_BY_INSTRUCTOR:
        if (this.findLiveBatch(message.liveSessionId)) {
          AppEvents.fire('liveClass:activityClose', message.message);
        }
        break;
    }
  }

  private handleBatchAnnouncement(announced: BatchAnnouncement) {
    const { batchId, lessonId, courseId, liveSessionId } = announced;
    if (!this.myBatches.some((id) => isSameId(id, batchId))) {
      this.notMyLiveBatches.push(liveSessionId);
      this.notMyBatches.push(announced);
    } else if (!this.findLiveBatch(liveSessionId)) {
      this.liveBatches.push({ batchId, lessonId, courseId, liveSessionId });
    }
  }

  private handleSessionAnnouncement(sessionId: Id, follow: (sessionId: Id) => void) {
    if (this.findLiveBatch(sessionId)) {
      follow(sessionId);
      return;
    }
    this.notMyLiveBatches = this.notMyLiveBatches.filter((id) => !isSameId(id, sessionId));
    this.notMyBatches = this.notMyBatches.filter(({ liveSessionId }) => !isSameId(liveSessionId, sessionId));
  }

  private triggerJoinV1Session = (lessonId: Id) =>
    this.confirm(classChannel(this.dbPointer, lessonId), hasBegun, () =>
      this.announce('liveClass:started', { lessonId }, getModuleIdFromSessionId(lessonId)),
    );
  private triggerEndV1Session = (lessonId: Id, source: string) => {
    const channel = classChannel(this.dbPointer, lessonId);
    return this.confirm(channel, hasEnded(source), () => {
      this.rememberEnd(channel);
      this.announce('liveClass:ended', { lessonId }, getModuleIdFromSessionId(lessonId));
    });
  };

  /**
   * Announces a session by the id of its module, as the rest of the app knows it. One after the other:
   * otherwise, a session whose id comes late could start after its end.
   */
  protected announce(
    event: 'liveClass:started' | 'liveClass:ended',
    details: Partial<LiveSession>,
    findModuleId: Promise<number>,
  ) {
    const notify = (liveSessionId: number) => {
      if (this.isStopped) return;
      const session: LiveSession = { ...details, liveSessionId, isLiveV2: true };
      if (event === 'liveClass:ended') this._checkAndRemoveFromActiveSessionsCollection(session);
      else this._checkAndPushIntoActiveSessionsCollection(session);
      AppEvents.fire(event, [session]);
    };
    this.lastAnnouncement = Promise.allSettled([findModuleId, this.lastAnnouncement])
      .then(() => findModuleId)
      .then(notify)
      .catch((failure) => logFailure('PubNubV1Helper', failure));
  }

  /** Announces the running classes again, and those of a batch to which the learner was added since. */
  refreshV1Session(config: LiveConfiguration) {
    this.readBatches(config);
    const classes = this.activeSessions.flatMap((session) => {
      const { lessonId } = session;
      if (lessonId === undefined) return [];
      if (!this.findLiveBatch(lessonId)) this.notMyLiveBatches.push(lessonId);
      return { session, channel: classChannel(this.dbPointer, lessonId) };
    });
    void this.announceAgain(classes, ({ lessonId }) => this.findLiveBatch(lessonId!) !== undefined);
    this.checkLiveSessions();

    const joined = this.notMyBatches.find(({ batchId }) =>
      this.myBatches.some((id) => isSameId(id, batchId)),
    );
    const batch = joined
      ? this.findLiveBatch(joined.liveSessionId)
      : this.liveBatches.find(({ liveSessionId }) =>
          this.notMyLiveBatches.some((id) => isSameId(id, liveSessionId)),
        );
    if (batch) void this.triggerJoinV1Session(batch.liveSessionId);
  }

  _sendActivitySubmissionMessageFromLearner(submission: object) {
    const clientShortName = organisationChannel(this.dbPointer);
    this.publish(clientShortName, {
      user: { clientShortName },
      action: SocketOperations.ACTIVITY_SUBMISSION_MESSAGE_FROM_LEARNER,
      message: submission,
    });
  }
}

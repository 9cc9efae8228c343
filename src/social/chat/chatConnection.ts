import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { isRecord, readNumber, readRecord, readText } from '../../core/lib/readValues';
import { expectList, expectReply } from '../../core/requests/expectReply';
import { getJson, type MoreOptions } from '../../core/requests/request';
import { logFailure } from '../../models/logFailure';
import { appState } from '../../platform/appState';
import { deviceInfo } from '../../platform/device';
import { network } from '../../platform/network';
import { type DatabaseReference, realtimeDatabase, SERVER_TIME } from '../../platform/realtimeDatabase';
import { stopAskingAbout } from '../../ui/useDraft';
import { chatTree, getConversationId, isOwnPrivate, readOnce } from './chatTree';
import { lastVisible, MESSAGES_ON_A_PAGE, type Messages } from './messageRows';
import { readMessage } from './readMessage';
import { sendUnsentMessages, waitingMessages } from './sendMessages';
import { withPauses } from './withPauses';

const DELIVERED = 'D';

let connection: Promise<void> | null = null;
let isSignedIn = false;
let owner = 0;
/** Functions that end the running listeners, by name: a new listener ends the one with the same name. */
const listeners = new Map<string, () => void>();

function listen(name: string, start: () => () => void) {
  listeners.get(name)?.();
  listeners.set(name, start());
}

/** Ids of conversations that still need a listener. */
const waiting: string[] = [];
let listenTimer: ReturnType<typeof setTimeout> | undefined;

/** Adds 20 listeners at a time: thousands at once would block the open screen. */
function listenToNext() {
  for (const id of waiting.splice(0, 20)) chatConnection.bindConversationListener(id);
  listenTimer = waiting.length > 0 ? setTimeout(listenToNext) : undefined;
}

let askTimer: ReturnType<typeof setTimeout> | undefined;
/** Numbers the requests for the user's teams: a reply is ignored once a later request was answered. */
let lastAsked = 0;
let lastAnswered = 0;
/** The teams could not be loaded at the start: until that succeeds, team chats stay silent. */
let areTeamsUnknown = false;

/** Asks the server for the user's teams, once for all events that arrive together. */
function askForTeams() {
  askTimer ??= setTimeout(() => {
    askTimer = undefined;
    // Nobody has pressed anything: an alert about a failure would come over whatever people are doing.
    void chatConnection.followOwnTeams({ suppressEvents: true }).catch(logError);
  });
}

function releaseAll() {
  clearTimeout(listenTimer);
  clearTimeout(askTimer);
  askTimer = undefined;
  listenTimer = undefined;
  waiting.length = 0;
  areTeamsUnknown = false;
  for (const end of listeners.values()) end();
  listeners.clear();
}

const logError = (error: unknown) => logFailure('ChatConnectionHelper', error);
const me = () => AppHelper.getAppUser().userId;

/** Whether a record looks like what a late "delivered" or "read" mark has left of a deleted message. */
const isLeftover = (record: unknown) => isRecord(record) && !record.sentBy && !record.messageId;

/** Removes what is left of a deleted message: the conversation's listener then gets the real last message. */
async function removeLeftover(record: DatabaseReference) {
  // Ask the server first: while this device is sending a mark, the database may report the mark alone,
  // without its message.
  if (isLeftover(await readOnce(record))) await record.remove();
}

/**
 * Reconnects now: the database's client may wait for minutes before it tries again. Phones may have cut its
 * connection without notifying it (`mayBeCut`), and while it seems to be connected, `goOnline` does nothing.
 */
function resume(mayBeCut: boolean) {
  if (!connection) {
    void chatConnection.init().catch(logError);
    return;
  }
  if (!isSignedIn) return;
  if (mayBeCut && !deviceInfo.isBrowser) realtimeDatabase.goOffline();
  realtimeDatabase.goOnline();
  if (areTeamsUnknown) bindTeams();
  // Somebody may have been added to a team, or removed, when the app couldn't notice it or ask.
  else if (AppHelper.isTeamsAvailable()) askForTeams();
}

function bindTeams() {
  const own = connection;
  areTeamsUnknown = false;
  chatConnection.bindListenersForTeams().catch((error) => {
    areTeamsUnknown = own === connection;
    logError(error);
  });
}

function bindAll() {
  chatConnection.bindListeners();
  bindTeams();
}

async function connect(isCurrent: () => boolean): Promise<void> {
  realtimeDatabase.start();
  const reply = await expectReply(
    getJson<{ token: string }>(AppHelper.getApiUrl('api/team/getFireBaseToken')),
  );
  if (isCurrent()) await realtimeDatabase.signIn(reply.token);
  if (!isCurrent()) throw new Error('Somebody else signs in');
  isSignedIn = true;
  realtimeDatabase.goOnline();
  bindAll();
  void sendUnsentMessages().catch(logError);
}

/** The signed-in user's connection to the chat's database, with the listeners that run on every screen. */
export const chatConnection = {
  _teamIds: [] as number[],

  /** Signs in at the database. Then `chat:messageReceived` reports each conversation's last message. */
  init(): Promise<void> {
    if (connection && owner === me()) {
      // The home may have been reopened, and counts unread conversations from zero: report them all again.
      if (isSignedIn) bindAll();
      return connection;
    }
    releaseAll();
    isSignedIn = false;
    // The last user's session may have ended without a logout: sign them out at the database.
    if (owner !== me() && realtimeDatabase.isStarted) {
      waitingMessages.set([]);
      void realtimeDatabase.signOut().catch(logError);
    }
    owner = me();
    const own: Promise<void> = connect(() => connection === own);
    connection = own;
    AppHelper.getSessionEnd().addEventListener('abort', () => {
      // After a logout, requests never settle: the next `init` would wait for this promise forever.
      connection = null;
      // A session may also end without a logout: the listeners would sign in the next person, and this one would
      // stay online.
      releaseAll();
      if (realtimeDatabase.isStarted) realtimeDatabase.goOffline();
    });
    own.catch((error) => {
      if (connection !== own) return;
      connection = null;
      logError(error);
    });
    listen('network', () => {
      let before: string | undefined;
      return network.subscribe(({ isConnected, type }) => {
        const hasChanged = before !== undefined && before !== type;
        before = type;
        if (isConnected) resume(hasChanged);
      });
    });
    listen('app', () => {
      let wasInBackground = false;
      return appState.subscribe((state) => {
        wasInBackground ||= state === 'background';
        if (state !== 'active') return;
        resume(wasInBackground);
        wasInBackground = false;
      });
    });
    return own;
  },

  /** For screens that need the database: waits for the sign-in, and tries again where it has failed. */
  connected(): Promise<void> {
    if (!connection) return chatConnection.init();
    if (areTeamsUnknown) bindTeams();
    return connection;
  },

  async logout(): Promise<void> {
    connection = null;
    isSignedIn = false;
    releaseAll();
    chatConnection._teamIds = [];
    if (!realtimeDatabase.isStarted) return;
    waitingMessages.set([]);
    await realtimeDatabase.signOut();
    // Another user may be signing in by now, and needs the connection.
    if (!connection) realtimeDatabase.goOffline();
  },

  bindListeners() {
    listen('own conversations', () =>
      chatTree.conversationsOf(me()).on<string>(
        'childAdded',
        ({ value }) => {
          // Skip teams: this list keeps those that the user has left, so `followOwnTeams` asks the server.
          if (!isOwnPrivate(value)) return;
          waiting.push(value);
          listenTimer ??= setTimeout(listenToNext);
        },
        logError,
      ),
    );
  },

  async bindListenersForTeams(): Promise<void> {
    if (!AppHelper.isTeamsAvailable()) return;
    const own = connection;
    // Forget the known teams, so that `followOwnTeams` reports each team's last message again.
    chatConnection._teamIds = [];
    await chatConnection.followOwnTeams();
    if (own !== connection) return;
    // Any member can write these lists, and some are outdated: when one differs, the server is asked.
    const handleTeam = ({ value }: { value: unknown }) => {
      const { teamId, members } = readRecord(value);
      if (!readText(members)) return;
      const isMember = members.split(',').includes(String(me()));
      if (isMember !== chatConnection._teamIds.includes(readNumber(teamId, 0))) askForTeams();
    };
    listen('new teams', () => chatTree.teams().on('childAdded', handleTeam, logError));
    listen('changed teams', () => chatTree.teams().on('childChanged', handleTeam, logError));
    listen('own teams', () => {
      AppEvents.bind('teams:changed', askForTeams);
      return () => AppEvents.unbind('teams:changed', askForTeams);
    });
  },

  /** Listens to the user's current teams, and no longer to those that they have left. */
  async followOwnTeams(more?: MoreOptions): Promise<number[]> {
    const own = connection;
    lastAsked += 1;
    const requestNumber = lastAsked;
    const serviceUrl = AppHelper.getApiUrl('api/team/getChatClientConfig');
    const asked = getJson<{ teamIds?: number[] | null }>(serviceUrl, more);
    const listed = asked.then((reply) => {
      // Some servers send null for an empty list. But while teams are known, null counts as a failure.
      const isNone = reply?.teamIds === null && chatConnection._teamIds.length === 0;
      return isNone ? [] : (reply?.teamIds ?? null);
    });
    const teamIds = (await expectList(listed)).map(Number);
    if (own !== connection) return teamIds;
    if (requestNumber < lastAnswered) return chatConnection._teamIds;
    lastAnswered = requestNumber;
    const before = chatConnection._teamIds;
    chatConnection._teamIds = teamIds;
    for (const teamId of teamIds) {
      if (!before.includes(teamId)) chatConnection.bindConversationListener(getConversationId(teamId, true));
    }
    for (const teamId of before) {
      if (teamIds.includes(teamId)) continue;
      const conversationId = getConversationId(teamId, true);
      listeners.get(conversationId)?.();
      listeners.delete(conversationId);
      AppEvents.fire('chat:conversationEmptied', conversationId);
      AppEvents.fire('chat:teamLeft', teamId);
      stopAskingAbout(conversationId);
    }
    return teamIds;
  },

  /** False only if the server says so: a failed request excludes nobody from their team. */
  async isInTeam(teamId: number): Promise<boolean> {
    if (!AppHelper.isTeamsAvailable()) return true;
    try {
      return (await chatConnection.followOwnTeams()).includes(teamId);
    } catch (error) {
      logError(error);
      return true;
    }
  },

  bindConversationListener(conversationId: string) {
    const messages = chatTree.messagesOf(conversationId);
    const report = (held: Messages | null) => {
      const last = lastVisible(held, conversationId);
      if (last) AppEvents.fire('chat:messageReceived', last.key, last.message);
      else AppEvents.fire('chat:conversationEmptied', conversationId);
    };
    const listenFurtherBack = () => {
      const updates = withPauses(({ value }: { value: Messages | null }) => report(value));
      const end = messages.limitToLast(MESSAGES_ON_A_PAGE).on<Messages>('value', updates.apply, logError);
      return () => {
        end();
        updates.end();
      };
    };
    listen(conversationId, () => {
      /** Set while the very last message can't be shown: it may be an unfinished upload. */
      let endFurtherBack: (() => void) | undefined;
      const end = messages.limitToLast(1).on<Messages>(
        'value',
        ({ value }) => {
          const [last] = Object.entries(value ?? {});
          if (last) {
            const [messageKey, written] = last;
            if (isLeftover(written)) {
              removeLeftover(messages.child(messageKey)).catch(logError);
              return;
            }
            const message = readMessage(written, conversationId);
            if (message && message.sentBy !== me() && message.status !== DELIVERED) {
              messages.child(messageKey).update({ status: DELIVERED }).catch(logError);
            }
            if (!lastVisible(value, conversationId)) {
              endFurtherBack ??= listenFurtherBack();
              return;
            }
          }
          endFurtherBack?.();
          endFurtherBack = undefined;
          report(value);
        },
        logError,
      );
      return () => {
        end();
        endFurtherBack?.();
      };
    });
  },

  /** Shows others that the user is online, and after a disconnect, when they were last here. */
  setUserPresence() {
    const presence = chatTree.presenceOf(me());
    let isConnected = false;
    let isAnnouncing = false;
    const announce = async () => {
      if (isAnnouncing) return;
      isAnnouncing = true;
      try {
        await presence.setOnDisconnect(SERVER_TIME);
        await presence.set(true);
      } catch (error) {
        logError(error);
      } finally {
        isAnnouncing = false;
      }
    };
    listen('connection', () =>
      realtimeDatabase.onConnectionChange((isNowConnected) => {
        isConnected = isNowConnected;
        // What was under way when the connection was lost may never end.
        isAnnouncing = false;
        if (isConnected) void announce();
      }),
    );
    // The server may mark the user as offline once it notices the loss of an old connection: announce again.
    listen('own presence', () =>
      presence.on('value', ({ value }) => {
        if (isConnected && value !== true) void announce();
      }),
    );
  },
};

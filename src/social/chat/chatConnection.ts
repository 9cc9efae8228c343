import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { isRecord, readNumber, readRecord, readText } from '../../core/lib/readValues';
import { expectList, expectReply } from '../../core/requests/expectReply';
import { getJson } from '../../core/requests/request';
import { logFailure } from '../../models/logFailure';
import { appState } from '../../platform/appState';
import { network } from '../../platform/network';
import { realtimeDatabase, SERVER_TIME } from '../../platform/realtimeDatabase';
import { chatTree, getConversationId, isOwnPrivate, readOnce } from './chatTree';
import { lastVisible, MESSAGES_ON_A_PAGE, type Messages } from './messageRows';
import { readMessage } from './readMessage';
import { sendUnsentMessages, waitingMessages } from './sendMessages';

const DELIVERED = 'D';

let connection: Promise<void> | null = null;
let isSignedIn = false;
let owner = 0;
/** What listens for the signed-in user, by a name that keeps it from listening twice. */
const listeners = new Map<string, () => void>();

function listen(name: string, start: () => () => void) {
  listeners.get(name)?.();
  listeners.set(name, start());
}

/** Conversations that are not listened to yet. */
const waiting: string[] = [];
let turn: ReturnType<typeof setTimeout> | undefined;

/** Some at a time: thousands at once would hold up whatever screen is open. */
function listenToNext() {
  for (const id of waiting.splice(0, 20)) chatConnection.bindConversationListener(id);
  turn = waiting.length > 0 ? setTimeout(listenToNext) : undefined;
}

let question: ReturnType<typeof setTimeout> | undefined;
/** Counts the questions for the user's teams: an answer that a later one has overtaken tells what was. */
let lastAsked = 0;
let lastAnswered = 0;

/** Once for all that is heard together. */
function askForTeams() {
  question ??= setTimeout(() => {
    question = undefined;
    void chatConnection.followOwnTeams().catch(note);
  });
}

function releaseAll() {
  clearTimeout(turn);
  clearTimeout(question);
  question = undefined;
  turn = undefined;
  waiting.length = 0;
  for (const end of listeners.values()) end();
  listeners.clear();
}

const note = (error: unknown) => logFailure('ChatConnectionHelper', error);
const me = () => AppHelper.getAppUser().userId;

/** Left to itself, the client may wait for minutes before it tries again. */
function resume() {
  if (!connection) void chatConnection.init().catch(note);
  else if (isSignedIn) realtimeDatabase.goOnline();
}

function bindAll() {
  chatConnection.bindListeners();
  void chatConnection.bindListenersForTeams().catch(note);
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
  void sendUnsentMessages().catch(note);
}

/** The signed-in user's line to the chat's database, and what is listened to on it in every screen. */
export const chatConnection = {
  _teamIds: [] as number[],

  /** Signs in at the database, and tells of the last message of each conversation from then on. */
  init(): Promise<void> {
    if (connection && owner === me()) {
      // Whoever counts them begins anew.
      if (isSignedIn) bindAll();
      return connection;
    }
    releaseAll();
    isSignedIn = false;
    // A session may end without a logout.
    if (owner !== me() && realtimeDatabase.isStarted) {
      waitingMessages.set([]);
      void realtimeDatabase.signOut().catch(note);
    }
    owner = me();
    const own: Promise<void> = connect(() => connection === own);
    connection = own;
    // A screen may ask for it while its person leaves: without an answer it would never come about.
    AppHelper.getSessionEnd().addEventListener('abort', () => {
      if (connection === own) connection = null;
    });
    own.catch((error) => {
      if (connection !== own) return;
      connection = null;
      note(error);
    });
    listen('network', () => network.subscribe(({ isConnected }) => isConnected && resume()));
    listen('app', () => appState.subscribe((state) => state === 'active' && resume()));
    return own;
  },

  /** For screens that need the database: waits for the sign-in, and tries again where it has failed. */
  connected: (): Promise<void> => connection ?? chatConnection.init(),

  async logout(): Promise<void> {
    connection = null;
    isSignedIn = false;
    releaseAll();
    chatConnection._teamIds = [];
    if (!realtimeDatabase.isStarted) return;
    waitingMessages.set([]);
    await realtimeDatabase.signOut();
    // The next person may be signing in by now.
    if (!connection) realtimeDatabase.goOffline();
  },

  bindListeners() {
    listen('own conversations', () =>
      chatTree.conversationsOf(me()).on<string>(
        'childAdded',
        ({ value }) => {
          // Which teams are the user's, the server says: their conversations stay in this list.
          if (!isOwnPrivate(value)) return;
          waiting.push(value);
          turn ??= setTimeout(listenToNext);
        },
        note,
      ),
    );
  },

  async bindListenersForTeams(): Promise<void> {
    if (!AppHelper.isTeamsAvailable()) return;
    const own = connection;
    // Whoever counts the messages begins anew.
    chatConnection._teamIds = [];
    await chatConnection.followOwnTeams();
    if (own !== connection) return;
    // Members write these lists, and some are out of date: the server is asked about what is new in them.
    const hearOfTeam = ({ value }: { value: unknown }) => {
      const { teamId, members } = readRecord(value);
      if (!readText(members)) return;
      const isMember = members.split(',').includes(String(me()));
      if (isMember !== chatConnection._teamIds.includes(readNumber(teamId, 0))) askForTeams();
    };
    listen('new teams', () => chatTree.teams().on('childAdded', hearOfTeam, note));
    listen('changed teams', () => chatTree.teams().on('childChanged', hearOfTeam, note));
    listen('own teams', () => {
      AppEvents.bind('teams:changed', askForTeams);
      return () => AppEvents.unbind('teams:changed', askForTeams);
    });
  },

  /** Listens to the teams that the user belongs to now, and lets go of those that the user has left. */
  async followOwnTeams(): Promise<number[]> {
    const own = connection;
    lastAsked += 1;
    const turn = lastAsked;
    const asked = getJson<{ teamIds?: number[] | null }>(AppHelper.getApiUrl('api/team/getChatClientConfig'));
    const listed = asked.then((reply) => {
      // Some servers write null for an empty list. That alone takes nobody out of a team that is known.
      const isNone = reply?.teamIds === null && chatConnection._teamIds.length === 0;
      return isNone ? [] : (reply?.teamIds ?? null);
    });
    const teamIds = (await expectList(listed)).map(Number);
    if (own !== connection) return teamIds;
    if (turn < lastAnswered) return chatConnection._teamIds;
    lastAnswered = turn;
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
    }
    return teamIds;
  },

  /** Says no only where the server does. */
  async isInTeam(teamId: number): Promise<boolean> {
    if (!AppHelper.isTeamsAvailable()) return true;
    try {
      return (await chatConnection.followOwnTeams()).includes(teamId);
    } catch (error) {
      note(error);
      return true;
    }
  },

  bindConversationListener(conversationId: string) {
    const messages = chatTree.messagesOf(conversationId);
    let heard: Messages | null = null;
    const tellOfLast = (held: Messages | null) => {
      const last = lastVisible(held, conversationId);
      if (last) AppEvents.fire('chat:messageReceived', last.key, last.message);
      return last !== undefined;
    };
    /** While the very last one can't be seen, the one before it counts; it may have been deleted just now. */
    const lookBack = async (value: Messages | null) => {
      const held = await readOnce<Messages>(messages.limitToLast(MESSAGES_ON_A_PAGE));
      if (heard !== value || !listeners.has(conversationId)) return;
      if (!tellOfLast(held)) AppEvents.fire('chat:conversationEmptied', conversationId);
    };
    listen(conversationId, () =>
      messages.limitToLast(1).on<Messages>(
        'value',
        ({ value }) => {
          heard = value;
          const [last] = Object.entries(value ?? {});
          if (!last) {
            AppEvents.fire('chat:conversationEmptied', conversationId);
            return;
          }
          const [messageKey, written] = last;
          // A mark on a deleted message arrived late, and stands before what is really the last one.
          if (isRecord(written) && !written.sentBy && !written.messageId) {
            messages.child(messageKey).remove().catch(note);
            return;
          }
          const message = readMessage(written, conversationId);
          if (message && message.sentBy !== me() && message.status !== DELIVERED) {
            messages.child(messageKey).update({ status: DELIVERED }).catch(note);
          }
          if (!tellOfLast(value)) void lookBack(value).catch(note);
        },
        note,
      ),
    );
  },

  /** Shows the others that the user is here, and afterwards since when no more. */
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
        note(error);
      } finally {
        isAnnouncing = false;
      }
    };
    listen('connection', () =>
      realtimeDatabase.onConnectionChange((isNowConnected) => {
        isConnected = isNowConnected;
        if (isConnected) void announce();
      }),
    );
    // The server may notice the loss of the old connection only after the new one has announced itself.
    listen('own presence', () =>
      presence.on('value', ({ value }) => {
        if (isConnected && value !== true) void announce();
      }),
    );
  },
};

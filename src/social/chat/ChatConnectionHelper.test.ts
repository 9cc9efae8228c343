import { act, renderHook, waitFor } from '@testing-library/react';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { PASSWORD } from '../../../backend/data/accounts';
import { signInWith } from '../../../test/signInWith';
import { type BackEnd, startBackEnd } from '../../../test/startBackEnd';
import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { session } from '../../core/session/session';
import * as requests from '../../media/uploads/requests';
import * as chunks from '../../media/uploads/uploadInChunks';
import { appState } from '../../platform/appState';
import { deviceInfo } from '../../platform/device';
import { files } from '../../platform/files';
import { type NetworkState, network } from '../../platform/network';
import { createRealtimeDatabase, realtimeDatabase } from '../../platform/realtimeDatabase';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { ChatConnectionHelper } from './ChatConnectionHelper';
import { chatTree } from './chatTree';
import { conversationLists } from './conversationLists';
import { toRows } from './messageRows';
import { sendAttachment, sendAttachmentAgain } from './sendAttachment';
import { deleteForAll, newMessage } from './sendMessages';
import { unsentMessages } from './unsentMessages';
import { useMessages } from './useMessages';

let server: BackEnd;
const other = createRealtimeDatabase();
const MILA = 101;
const JONAS = 102;
const KOFI = 112;
const WITH_KOFI = `conv_private_${MILA}_${KOFI}`;

async function tokenOf(UserName: string): Promise<string> {
  const body = JSON.stringify({ UserName, Password: PASSWORD, authManager: 1, clientIdentifier: '' });
  const reply = await fetch(`${server.origin}/main/api/account/securesignin`, { method: 'POST', body });
  return (await reply.json()).accessToken;
}

const messagesIn = async (conversationId: string) =>
  Object.values<any>(
    (await other.ref(`/nordwind/conversation/${conversationId}/messageDetails/messages`).get()).value ?? {},
  );

beforeAll(async () => {
  server = await startBackEnd();
  const config = { databaseURL: `${server.origin}?ns=korval`, apiKey: 'key', signInServer: server.origin };
  realtimeDatabase.start(config);
  other.start(config);
  const headers = { 'access-token': await tokenOf('kofi') };
  const reply = await fetch(`${server.origin}/main/api/team/getFireBaseToken`, { headers });
  await other.signIn((await reply.json()).token);

  signInWith(
    {},
    { userId: MILA, userName: 'mila', firstName: 'Mila', lastName: 'Andersen', dbPointer: 'Nordwind' },
  );
  session.setApiUrl({ apiUrl: `${server.origin}/main/` });
  session.storeUserToken(await tokenOf('mila'));
  await ChatConnectionHelper.init();
});
afterAll(async () => {
  other.goOffline();
  realtimeDatabase.goOffline();
  server.stop();
});

it('forwards to people and then to teams, and notifies all of them', async () => {
  const push = vi.fn();
  const onSent = vi.fn();
  await ChatConnectionHelper.forwardMessage({
    navigation: fakeNavigation({ push, isFocused: () => true }),
    currentMessageParams: { text: 'Have a look', metaData: { actionContext: 2, contextId: 1401 } },
    onSent,
  });
  expect(onSent).not.toHaveBeenCalled();
  const { onSuccess, teams } = push.mock.lastCall![1];
  expect(teams[0]).toMatchObject({ teamId: 1, itemId: 1, name: 'Offshore crew North' });
  await onSuccess(['103', KOFI], [1]);
  expect(onSent).toHaveBeenCalledTimes(1);

  const fresh = `conv_private_${MILA}_103`;
  for (const id of [fresh, WITH_KOFI, 'conv_team_1']) {
    expect((await messagesIn(id)).at(-1)).toMatchObject({
      messageText: 'Have a look',
      sentBy: MILA,
      conversationId: id,
      metaData: { contextId: 1401 },
    });
  }
  await vi.waitFor(async () => {
    for (const userId of [MILA, 103]) {
      const { value } = await other.ref(`/nordwind/users/${userId}/conversations`).get();
      expect(Object.values(value)).toContain(fresh);
    }
  });
  await vi.waitFor(async () => {
    const notices = await server.received('/main/api/user/sendPushNotification');
    const told = notices.map(({ body }: any) => [body.userIds.map(Number), body.contextIdentifier]);
    // The requests arrive in any order.
    expect(told.sort(([, one], [, other]) => one - other)).toEqual([
      [expect.arrayContaining([MILA, JONAS, KOFI]), 1],
      [[103], 103],
      [[KOFI], KOFI],
    ]);
  });
});

it('marks other people’s messages as delivered and reports them, also after a new sign-in', async () => {
  const hear = vi.fn();
  AppEvents.bind('chat:messageReceived', hear);
  const write = (messageId: string) =>
    other
      .ref(`/nordwind/conversation/${WITH_KOFI}/messageDetails/messages`)
      .push()
      .set({ sentBy: KOFI, status: 'S', conversationId: WITH_KOFI, sentOn: Date.now(), messageId });
  await write('first');
  await vi.waitFor(async () => expect((await messagesIn(WITH_KOFI)).at(-1).status).toBe('D'));
  expect(hear).toHaveBeenLastCalledWith(expect.any(String), expect.objectContaining({ messageId: 'first' }));

  await ChatConnectionHelper.logout();
  hear.mockClear();
  await write('second');
  await ChatConnectionHelper.init();
  await vi.waitFor(() =>
    expect(hear).toHaveBeenCalledWith(expect.any(String), expect.objectContaining({ messageId: 'second' })),
  );
});

it('reports the last message again when a deleted one was followed by an unfinished upload', async () => {
  const messages = other.ref(`/nordwind/conversation/${WITH_KOFI}/messageDetails/messages`);
  const write = async (messageId: string, uploadStatus = 0) => {
    const record = messages.push();
    await record.set({ sentBy: KOFI, sentOn: Date.now(), messageId, uploadStatus });
    return record;
  };
  let last: unknown;
  AppEvents.bind('chat:messageReceived', (_key, message: any) => {
    if (message.conversationId === WITH_KOFI) last = message.messageId;
  });
  const hasHeard = (messageId: string) => vi.waitFor(() => expect(last).toBe(messageId));
  await write('before');
  await write('photo', ChatConnectionHelper.UploadStatus.UPLOADING);
  const deleted = await write('deleted');
  await hasHeard('deleted');
  await deleted.remove();
  await hasHeard('before');
});

it('notices changes to the message before somebody’s unfinished upload', async () => {
  const messages = other.ref(`/nordwind/conversation/${WITH_KOFI}/messageDetails/messages`);
  const write = async (messageId: string, uploadStatus = 0) => {
    const record = messages.push();
    await record.set({ sentBy: KOFI, sentOn: Date.now(), messageId, uploadStatus });
    return record;
  };
  let last: any;
  AppEvents.bind('chat:messageReceived', (_key, message: any) => {
    if (message.conversationId === WITH_KOFI) last = message;
  });
  const hasHeard = (message: object) => vi.waitFor(() => expect(last).toMatchObject(message));
  const first = await write('first');
  const second = await write('second');
  await write('photo', ChatConnectionHelper.UploadStatus.UPLOADING);
  await hasHeard({ messageId: 'second', readBy: {} });
  await second.child('readBy/a').set({ userId: MILA, seenOn: 1 });
  await hasHeard({ messageId: 'second', readBy: { a: { userId: MILA } } });
  await second.remove();
  await hasHeard({ messageId: 'first' });
  // The last report may still be under way.
  await first.child('status').set('D');
  await write('newest');
  await hasHeard({ messageId: 'newest' });
  await new Promise((resolve) => setTimeout(resolve, 250));
  expect(last).toMatchObject({ messageId: 'newest' });
});

it.each([
  ['keeps a message whose “read” mark is on its way', { sentBy: KOFI, messageText: 'Hello' }, 0],
  ['removes what a late “read” mark has left of a deleted message', {}, 1],
])('%s', async (_, stored, removals) => {
  const mark = { readBy: { a: { userId: MILA, seenOn: 1 } } };
  const remove = vi.fn(async () => {});
  const holding = (value: object) => ({
    on: (_event: string, hear: (snapshot: object) => void) => {
      hear({ value });
      return () => {};
    },
  });
  vi.spyOn(chatTree, 'messagesOf').mockReturnValue({
    limitToLast: () => holding({ last: mark }),
    child: () => ({ ...holding({ ...stored, ...mark }), remove }),
  } as any);
  ChatConnectionHelper.bindConversationListener(`conv_private_5_${MILA}`);
  await new Promise((resolve) => setTimeout(resolve));
  expect(remove).toHaveBeenCalledTimes(removals);
});

it('never replaces the members of a team by an empty list', async () => {
  const stored = async () => (await other.ref('/nordwind/teams/1').get()).value;
  await ChatConnectionHelper.updateTeamConverstation({
    itemId: 1,
    members: [{ memberId: KOFI }, { memberId: 9 }],
  });
  await ChatConnectionHelper.updateTeamConverstation({ itemId: 1, members: [{ userName: 'kofi' }] });
  expect(await stored()).toEqual({ members: `9,${KOFI}`, teamId: 1 });
  await ChatConnectionHelper.removeTeamMember(1, KOFI);
  expect(await stored()).toEqual({ members: '9', teamId: 1 });
  await ChatConnectionHelper.removeTeamMember(1, 9);
  await ChatConnectionHelper.updateTeamConverstation({ itemId: 1, members: [{ memberId: KOFI }] });
  expect(await stored()).toEqual({ members: String(KOFI), teamId: 1 });
  // Without a person, everybody is taken off: the team was deleted.
  await ChatConnectionHelper.removeTeamMember(1);
  expect(await stored()).toEqual({ members: '0', teamId: 1 });
});

it('sends offline messages after the next start, only once and only for their writer', async () => {
  const target = { itemId: KOFI, isTeam: false };
  const write = (text: string, uploadStatus?: number) => {
    const message = newMessage({ conversationId: WITH_KOFI, text, uploadStatus });
    void ChatConnectionHelper.sendChatMessage(message, message.messageId, target);
  };
  const sent = async () =>
    (await messagesIn(WITH_KOFI))
      .slice(-2)
      .map(({ messageText, uploadStatus }) => [messageText, uploadStatus]);
  realtimeDatabase.goOffline();
  write('From sea');
  write('', 1);
  await vi.waitFor(async () => expect(await unsentMessages.read()).toHaveLength(2));
  // Has the same effect as closing the app: the database's client forgets what it has not sent.
  await ChatConnectionHelper.logout();
  const mila = session.getAppUser();
  session.setAppUser({ ...mila, userId: KOFI } as any);
  expect(await unsentMessages.read()).toEqual([]);
  session.setAppUser(mila);
  const ownServer = vi.spyOn(session, 'getServerOrigin').mockReturnValue('https://other.test');
  expect(await unsentMessages.read()).toEqual([]);
  ownServer.mockRestore();

  await ChatConnectionHelper.init();
  await vi.waitFor(async () =>
    expect(await sent()).toEqual([
      ['From sea', ''],
      ['', 3],
    ]),
  );
  await vi.waitFor(async () => expect(await unsentMessages.read()).toEqual([]));
});

it('deletes what was deleted offline after the next start, even if nobody knows whether it was sent', async () => {
  const send = (text: string) => {
    const message = newMessage({ conversationId: WITH_KOFI, text });
    return ChatConnectionHelper.sendChatMessage(message, message.messageId, { itemId: KOFI, isTeam: false });
  };
  const chat = renderHook(() => useMessages({ conversationId: WITH_KOFI, userList: [], isReady: true }));
  const remove = async (wanted: string) => {
    const find = () => chat.result.current.messages.find(({ text }) => text === wanted);
    await waitFor(() => expect(find()).toBeTruthy());
    act(() => chat.result.current.deleteMessage(find()!));
  };
  await send('To the wrong person').stored;
  await waitFor(() => expect(chat.result.current.messages.length).toBeGreaterThan(0));
  realtimeDatabase.goOffline();
  await remove('To the wrong person');
  const { record } = send('On its way');
  await remove('On its way');
  await vi.waitFor(async () => expect(await unsentMessages.read()).toHaveLength(2));
  chat.unmount();
  await ChatConnectionHelper.logout();
  await other
    .ref(`/nordwind/conversation/${WITH_KOFI}/messageDetails/messages/${record.key}`)
    .set({ sentBy: MILA, messageText: 'On its way', messageId: 'a', sentOn: 1 });

  await ChatConnectionHelper.init();
  await vi.waitFor(async () => expect(await unsentMessages.read()).toEqual([]));
  const texts = (await messagesIn(WITH_KOFI)).map(({ messageText }) => messageText);
  expect(texts).not.toContain('To the wrong person');
  expect(texts).not.toContain('On its way');
});

it('leaves out an offline message that is deleted while those before it are sent', async () => {
  const write = (text: string) => {
    const message = newMessage({ conversationId: WITH_KOFI, text });
    const target = { itemId: KOFI, isTeam: false };
    return ChatConnectionHelper.sendChatMessage(message, message.messageId, target).record;
  };
  realtimeDatabase.goOffline();
  write('Wanted');
  const { key } = write('Unwanted');
  await vi.waitFor(async () => expect(await unsentMessages.read()).toHaveLength(2));
  await ChatConnectionHelper.logout();
  const { createConversation } = conversationLists;
  const prepare = vi.spyOn(conversationLists, 'createConversation').mockImplementation(async (...of) => {
    await createConversation(...of);
    await deleteForAll({ key, deletedFrom: WITH_KOFI });
  });
  await ChatConnectionHelper.init();
  await vi.waitFor(() => expect(prepare).toHaveBeenCalledTimes(2));
  await vi.waitFor(async () => expect(await unsentMessages.read()).toEqual([]));
  prepare.mockRestore();
  const texts = (await messagesIn(WITH_KOFI)).map(({ messageText }) => messageText);
  expect(texts).toContain('Wanted');
  expect(texts).not.toContain('Unwanted');
});

it('receives messages of the user’s first team from a server that sent null for an empty list', async () => {
  vi.spyOn(AppHelper, 'isTeamsAvailable').mockReturnValue(true);
  vi.spyOn(globalThis, 'fetch').mockResolvedValueOnce(Response.json({ teamIds: null }));
  await ChatConnectionHelper.bindListenersForTeams();
  const hear = vi.fn();
  AppEvents.bind('chat:messageReceived', hear);
  AppEvents.fire('teams:changed');
  const ofTeam = expect.objectContaining({ conversationId: 'conv_team_1' });
  await vi.waitFor(() => expect(hear).toHaveBeenCalledWith(expect.any(String), ofTeam));
});

it('notices a new team once the network is back, if it could not ask before, and bothers nobody with that', async () => {
  vi.spyOn(AppHelper, 'isTeamsAvailable').mockReturnValue(true);
  const fetch = vi.spyOn(globalThis, 'fetch').mockResolvedValueOnce(Response.json({ teamIds: [] }));
  await ChatConnectionHelper.bindListenersForTeams();
  fetch.mockResolvedValueOnce(new Response('', { status: 503 }));
  const alarm = vi.fn();
  AppEvents.bind('ajax:failure', alarm);
  AppEvents.fire('teams:changed');
  await vi.waitFor(() => expect(fetch).toHaveBeenCalledTimes(2));
  const hear = vi.fn();
  AppEvents.bind('chat:messageReceived', hear);
  window.dispatchEvent(new Event('online'));
  const ofTeam = expect.objectContaining({ conversationId: 'conv_team_1' });
  await vi.waitFor(() => expect(hear).toHaveBeenCalledWith(expect.any(String), ofTeam));
  expect(alarm).not.toHaveBeenCalled();
});

it('asks for the user’s teams again when that has failed at the start', async () => {
  vi.spyOn(AppHelper, 'isTeamsAvailable').mockReturnValue(true);
  await ChatConnectionHelper.logout();
  const { fetch } = globalThis;
  const asked = vi.fn();
  const server = vi.spyOn(globalThis, 'fetch').mockImplementation(async (address, options) => {
    if (!String(address).includes('getChatClientConfig')) return fetch(address, options);
    asked();
    return new Response('', { status: 503 });
  });
  const hear = vi.fn();
  AppEvents.bind('chat:messageReceived', hear);
  await ChatConnectionHelper.init();
  await vi.waitFor(() => expect(asked).toHaveBeenCalledOnce());
  await new Promise((resolve) => setTimeout(resolve, 50));
  server.mockRestore();
  await ChatConnectionHelper.connected();
  const ofTeam = expect.objectContaining({ conversationId: 'conv_team_1' });
  await vi.waitFor(() => expect(hear).toHaveBeenCalledWith(expect.any(String), ofTeam));
});

it('on phones, connects anew after the background and in another network', async () => {
  let tellState: (state: string) => void = () => {};
  let tellNetwork: (state: NetworkState) => void = () => {};
  vi.spyOn(appState, 'subscribe').mockImplementation((listener) => {
    tellState = listener;
    return () => {};
  });
  vi.spyOn(network, 'subscribe').mockImplementation((listener) => {
    tellNetwork = listener;
    return () => {};
  });
  await ChatConnectionHelper.logout();
  await ChatConnectionHelper.init();
  const heard: boolean[] = [];
  const end = realtimeDatabase.onConnectionChange((isConnected) => heard.push(isConnected));
  const isConnected = () => vi.waitFor(() => expect(heard.at(-1)).toBe(true));
  const lossesAfter = async (...events: (() => void)[]) => {
    await isConnected();
    heard.length = 0;
    heard.push(true);
    for (const event of events) event();
    await isConnected();
    return heard.filter((isConnected) => !isConnected).length;
  };
  const be = (state: string) => () => tellState(state);
  const use = (type: string) => () => tellNetwork({ type, isConnected: true });
  deviceInfo.isBrowser = false;
  try {
    expect(await lossesAfter(be('inactive'), be('active'), use('wifi'), use('wifi'))).toBe(0);
    expect(await lossesAfter(be('background'), be('active'))).toBe(1);
    expect(await lossesAfter(use('cellular'))).toBe(1);
  } finally {
    deviceInfo.isBrowser = true;
    end();
  }
});

it('reports when the last message of a conversation is deleted, and when its team is left', async () => {
  const emptied = vi.fn();
  const left = vi.fn();
  AppEvents.bind('chat:conversationEmptied', emptied);
  AppEvents.bind('chat:teamLeft', left);
  const only = other.ref(`/nordwind/conversation/conv_private_5_${MILA}/messageDetails/messages/a`);
  await only.set({ sentBy: 5, status: 'D', messageText: 'Gone soon' });
  ChatConnectionHelper.bindConversationListener(`conv_private_5_${MILA}`);
  await only.remove();
  await vi.waitFor(() => expect(emptied).toHaveBeenCalledWith(`conv_private_5_${MILA}`));

  const hear = vi.fn();
  vi.spyOn(AppHelper, 'isTeamsAvailable').mockReturnValue(true);
  await ChatConnectionHelper.bindListenersForTeams();
  const headers = { 'access-token': session.retrieveUserToken() };
  const early = await fetch(`${server.origin}/main/api/team/getChatClientConfig`, { headers });
  const { promise: late, resolve: arrive } = Promise.withResolvers<Response>();
  vi.spyOn(globalThis, 'fetch').mockReturnValueOnce(late);
  const wasMember = ChatConnectionHelper.isInTeam(1);
  await fetch(`${server.origin}/main/api/team/removeTeamMember/1/${MILA}`, { headers });
  AppEvents.fire('teams:changed');
  await vi.waitFor(() => expect(left).toHaveBeenCalledExactlyOnceWith(1));
  arrive(early);
  expect(await wasMember).toBe(false);
  AppEvents.bind('chat:messageReceived', hear);
  const path = '/nordwind/conversation/conv_team_1/messageDetails/messages';
  await other.ref(path).push().set({ sentBy: KOFI, status: 'S', conversationId: 'conv_team_1' });
  await new Promise((resolve) => setTimeout(resolve, 100));
  expect(hear).not.toHaveBeenCalled();
  expect(await ChatConnectionHelper.isInTeam(1)).toBe(false);
});

it('shows an attachment to others once it is uploaded, and can send a failed one again', async () => {
  const write = () => files.writeText('/documents/note one.aac', 'sound');
  const options = { conversation: { itemId: KOFI, isTeam: false, name: 'Kofi' }, onProgressChange: vi.fn() };
  const onKept = () => void files.delete('/documents/note one.aac');
  const send = () => sendAttachment({ path: '/documents/note one.aac', onKept, ...options });
  await write();
  const upload = vi.spyOn(chunks, 'uploadInChunks').mockRejectedValue(new Error('Refused'));
  await send();
  await vi.waitFor(async () =>
    expect((await messagesIn(WITH_KOFI)).at(-1)).toMatchObject({ type: 'audio', uploadStatus: 3 }),
  );

  upload.mockResolvedValue({ record: {}, uploadToken: '' });
  vi.spyOn(requests, 'completeUpload').mockResolvedValue({ url: 'chat/note.aac' });
  const [messageKey, record] = Object.entries<any>(
    (await other.ref(`/nordwind/conversation/${WITH_KOFI}/messageDetails/messages`).get()).value,
  ).at(-1)!;
  const [failed] = toRows({ [messageKey]: record }, [], WITH_KOFI);
  const later = newMessage({ conversationId: WITH_KOFI, text: 'Later' });
  await ChatConnectionHelper.sendChatMessage(later, later.messageId, options.conversation).stored;
  const onKeptAgain = vi.fn();
  const again = { ...options, onKept: onKeptAgain };
  await Promise.all([sendAttachmentAgain(failed, again), sendAttachmentAgain(failed, again)]);
  expect(onKeptAgain).toHaveBeenCalledOnce();
  expect(upload.mock.lastCall![0]).toMatchObject({ fileName: 'note_one.aac' });
  expect(await files.exists(upload.mock.lastCall![0].uri)).toBe(true);
  expect((await messagesIn(WITH_KOFI)).slice(-2)).toMatchObject([
    { messageText: 'Later' },
    { type: 'audio', uploadStatus: 2, imageUrl: 'chat/note.aac' },
  ]);

  await files.writeText('/documents/note one.aac', '');
  const count = (await messagesIn(WITH_KOFI)).length;
  await send();
  expect(await messagesIn(WITH_KOFI)).toHaveLength(count);
});

it('takes people offline when their session ends without a logout, and signs in nobody who comes after them', async () => {
  let presence: unknown;
  other.ref(`/nordwind/presence/${MILA}`).on('value', ({ value }) => {
    presence = value;
  });
  await ChatConnectionHelper.init();
  ChatConnectionHelper.setUserPresence();
  await vi.waitFor(() => expect(presence).toBe(true));
  const requests = async () => (await server.received('/main/api/team/getFireBaseToken')).length;
  const before = await requests();
  session.setAppUser({ ...session.getAppUser(), userId: KOFI, userName: 'kofi' });
  session.storeUserToken(await tokenOf('kofi'));
  window.dispatchEvent(new Event('online'));
  await vi.waitFor(() => expect(presence).toBeTypeOf('number'));
  await new Promise((resolve) => setTimeout(resolve, 100));
  expect(await requests()).toBe(before);
});

import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { PASSWORD } from '../../backend/data/accounts';
import { type BackEnd, startBackEnd } from '../../test/startBackEnd';
import { createRealtimeDatabase, type RealtimeDatabase } from './realtimeDatabase';

let server: BackEnd;
beforeAll(async () => {
  server = await startBackEnd();
});
afterAll(() => server.stop());

async function tokenOf(UserName: string): Promise<string> {
  const body = JSON.stringify({ UserName, Password: PASSWORD, authManager: 1, clientIdentifier: '' });
  const signIn = await fetch(`${server.origin}/main/api/account/securesignin`, { method: 'POST', body });
  const { accessToken } = await signIn.json();
  const reply = await fetch(`${server.origin}/main/api/team/getFireBaseToken`, {
    headers: { 'access-token': accessToken },
  });
  return (await reply.json()).token;
}

const started: RealtimeDatabase[] = [];
afterAll(() => {
  for (const database of started) database.goOffline();
});

function open(): RealtimeDatabase {
  const database = createRealtimeDatabase();
  database.start({ databaseURL: `${server.origin}?ns=korval`, apiKey: 'key', signInServer: server.origin });
  started.push(database);
  return database;
}

it('delivers messages between two people, and refuses people of another organisation', async () => {
  const [mila, jonas, stranger] = [open(), open(), open()];
  const heard: unknown[] = [];
  const changed: unknown[] = [];
  const refused = vi.fn();
  const signIns = [mila.signIn(await tokenOf('mila')), jonas.signIn(await tokenOf('jonas'))];
  // Like the chat, start listening before the sign-in has finished.
  const theirs = jonas.ref('/nordwind/conversation/c1');
  theirs.limitToLast(1).on('value', ({ value }) => heard.push(Object.values(value ?? {})));
  theirs.on('childChanged', ({ key, value }) => changed.push([key, value.status]));
  stranger.ref('/nordwind/conversation/c1').on('value', () => {}, refused);
  await Promise.all(signIns);
  await vi.waitFor(() => expect(heard).toEqual([[]]));

  const mine = mila.ref('/nordwind/conversation/c1');
  const first = mine.push();
  await first.set({ text: 'one', status: 'S', readBy: [], metaData: undefined });
  const second = mine.push();
  await second.set({ text: 'x'.repeat(40_000) });
  await vi.waitFor(() => expect(heard).toHaveLength(3));
  await theirs.child(first.key).update({ status: 'D' });

  expect(heard).toEqual([[], [{ text: 'one', status: 'S' }], [{ text: 'x'.repeat(40_000) }]]);
  await vi.waitFor(() => expect(changed).toEqual([[first.key, 'D']]));
  expect((await mine.endAt(first.key).limitToLast(5).get()).value).toEqual({
    [first.key]: { text: 'one', status: 'D' },
  });
  await vi.waitFor(() => expect(refused).toHaveBeenCalledOnce());
});

it('stores the value prepared for a lost connection, and doesn’t turn whole-number keys into a list', async () => {
  const [mila, jonas] = [open(), open()];
  await Promise.all([mila.signIn(await tokenOf('mila')), jonas.signIn(await tokenOf('jonas'))]);
  const states: unknown[] = [];
  jonas.ref('/nordwind/presence').on('value', ({ value }) => states.push(value));
  await vi.waitFor(() => expect(states).toEqual([null]));
  const isConnected = vi.fn();
  mila.onConnectionChange(isConnected);
  const presence = mila.ref('/nordwind/presence/1');
  await presence.setOnDisconnect(1234);
  await presence.set(true);
  mila.goOffline();
  await vi.waitFor(() => expect(states).toEqual([null, { 1: true }, { 1: 1234 }]));
  expect(isConnected.mock.calls.slice(-2)).toEqual([[true], [false]]);
});

it('never sends what one person wrote offline after somebody else has signed in', async () => {
  const device = open();
  await device.signIn(await tokenOf('mila'));
  device.goOffline();
  void device.ref('/nordwind/conversation/c3').push().set({ text: 'mine' });
  await device.signOut();
  await device.signIn(await tokenOf('jonas'));
  device.goOnline();
  await device.ref('/nordwind/conversation/c4').set({ text: 'his' });
  expect((await device.ref('/nordwind/conversation/c3').get()).value).toBeNull();
});

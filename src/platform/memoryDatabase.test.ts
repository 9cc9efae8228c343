import { expect, it } from 'vitest';
import { createMemoryDatabase } from './memoryDatabase';

it('answers ordered queries and tells listeners what changed', async () => {
  const database = createMemoryDatabase();
  const messages = database.ref('/acme/conversation/c1/messages');
  const first = messages.push({ text: 'one', readBy: {} });
  const second = messages.push({ text: 'two' });

  const added: string[] = [];
  const changed: unknown[] = [];
  const lastOnes: unknown[] = [];
  messages.on('childAdded', ({ value }) => added.push(value.text));
  const endChanged = messages.on('childChanged', ({ key, value }) => changed.push([key, value.text]));
  messages.limitToLast(1).on('value', ({ value }) => lastOnes.push(Object.values(value ?? {})));

  const third = messages.push({ text: 'three' });
  await first.update({ text: 'ONE' });
  endChanged();
  await second.remove();

  expect(added).toEqual(['one', 'two', 'three']);
  expect(changed).toEqual([[first.key, 'ONE']]);
  expect(lastOnes).toEqual([[{ text: 'two' }], [{ text: 'three' }]]);
  expect((await messages.endAt(second.key).limitToLast(5).get()).value).toEqual({
    [first.key]: { text: 'ONE' },
  });
  expect(Object.keys((await messages.get()).value)).toEqual([first.key, third.key]);
});

it('writes what was left for a lost connection, once', async () => {
  const database = createMemoryDatabase();
  database.start({});
  const presence = database.ref('/acme/presence/7');
  const states: boolean[] = [];
  database.onConnectionChange((isConnected) => states.push(isConnected));
  await presence.setOnDisconnect(1234);
  await presence.set(true);

  database.goOffline();
  expect((await presence.get()).value).toBe(1234);
  database.goOnline();
  await presence.set(true);
  database.goOffline();
  expect((await presence.get()).value).toBe(true);
  expect(states).toEqual([true, false, true, false]);
});

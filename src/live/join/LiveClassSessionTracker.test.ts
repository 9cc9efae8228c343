import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { session } from '../../core/session/session';
import { LiveClassSessionTracker } from './LiveClassSessionTracker';

const server = fakeServer();
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());
const wait = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

it('reports to the server every two minutes except offline, and once more after the end', async () => {
  signInWith({}, { allowOffline: () => true });
  server.refuse('updateLiveModuleAnalytics');
  const tracker = new LiveClassSessionTracker({ sessionId: 'a/b' });
  tracker.initializeLiveClassSessionTimer();
  await wait(121);
  expect(server.lines()).toEqual(['GET api/livemodule/updateLiveModuleAnalytics?sessionId=a%2Fb']);
  session.setOnlineStatus(false);
  await wait(120);
  expect(server.sent).toHaveLength(1);
  session.setOnlineStatus(true);
  await wait(120);
  expect(server.sent).toHaveLength(2);
  tracker.stopLiveClassSessionTimer();
  await wait(600);
  expect(server.sent).toHaveLength(3);
});

it('never counts the next person as attending', async () => {
  signInWith({}, { userName: 'ann', allowOffline: () => false });
  session.storeUserToken('of Ann');
  const tracker = new LiveClassSessionTracker({ sessionId: 1 });
  tracker.initializeLiveClassSessionTimer();
  tracker.stopLiveClassSessionTimer();
  session.forgetUserToken();
  signInWith({}, { userName: 'kofi', allowOffline: () => false });
  session.storeUserToken('of Kofi');
  await wait(121);
  expect(server.sent).toEqual([]);
});

it('also reports somebody without an account', async () => {
  session.setAppUser(null);
  new LiveClassSessionTracker({ sessionId: 1 }).initializeLiveClassSessionTimer();
  await wait(121);
  expect(server.sent).toHaveLength(1);
});

import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { ActivityTypes } from '../../core/activityTypes';
import { AppEvents } from '../../core/events/AppEvents';
import { refreshEvents } from '../../core/events/refreshEvents';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import { newestIds } from '../../core/offline/queuedUsage';
import { session } from '../../core/session/session';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { deviceInfo } from '../../platform/device';
import { AnalyticsTracker, type AnalyticsTrackerOptions } from './AnalyticsTracker';
import { sendProgressOf } from './sendQueuedProgress';
import { awaitUsage } from './usageUnderWay';

const server = fakeServer();
const usage = vi.fn();
const { persistAnalyticsData } = OfflineHelper;
const persist = vi.fn<typeof OfflineHelper.persistAnalyticsData>();
const fired: string[] = [];

beforeEach(() => {
  vi.useFakeTimers({ now: 1_000_000 });
  signInWith({}, { userName: 'mila', allowOffline: () => true });
  server.answer('', { status: true });
  usage.mockReset().mockResolvedValue({ metaData: [1200, 0], markComplete: false });
  persist.mockReset().mockResolvedValue(true);
  vi.spyOn(OfflineHelper, 'persistAnalyticsData').mockImplementation(persist);
  fired.length = 0;
  vi.spyOn(AppEvents, 'fire').mockImplementation((...[name]) => void fired.push(name));
});
afterEach(() => {
  session.setOnlineStatus(true);
  vi.useRealTimers();
});

const track = (options: Partial<AnalyticsTrackerOptions> = {}) =>
  new AnalyticsTracker({
    updateCurrentUsageAnalytics: usage,
    analyticsId: 7,
    activityId: 70,
    activityType: ActivityTypes.DIGITAL_WHITEBOARD,
    isActualTimeSpent: true,
    ...options,
  });
const sent = () => server.sent.map(({ body }) => body);

it('sends the usage, with the completion flag encrypted', async () => {
  const tracker = track({ moduleId: 55, isHostedModule: false });
  vi.advanceTimersByTime(30_000);
  await tracker.stopTracking();
  const { url, headers } = server.sent[0];
  expect(url).toBe('https://api.test/api/activity/updateAnalytics?isHostedModule=false&moduleId=55');
  expect(headers.authToken).toBe(btoa('false'));
  const [{ analyticsMeta, trackingMetadata, ...record }] = sent();
  expect(record).toEqual({
    analyticsId: 7,
    metaData: '[1200,0]',
    isAccessedOnline: true,
    closingActivity: true,
    isXAPI: false,
    lrsConfig: {},
    actualTimeSpent: 30_000,
  });
  const { KEY, IV } = session.EncryptionConstants;
  expect(StorageHelper.getDecryptedValue(KEY, IV, analyticsMeta)).toBe('false+1030000');
  expect(StorageHelper.getDecryptedValue(KEY, IV, trackingMetadata)).toBe('[1200,0]');
});

it('notifies other screens that an activity was completed', async () => {
  usage.mockResolvedValue({ metaData: '', markComplete: true });
  await track().stopTracking();
  expect(sent()[0]).toMatchObject({ metaData: '', trackingMetadata: '' });
  expect(fired).toEqual(refreshEvents.completedActivity);
});

it('queues usage that cannot be sent, and fails if it cannot be queued either', async () => {
  usage.mockResolvedValue({ markComplete: true });
  const tracker = track();
  session.setOnlineStatus(false);
  await tracker.saveCurrentUsageAnalytics();
  expect(server.sent).toEqual([]);
  expect(persist.mock.calls[0][0]).toMatchObject({ activityId: 70, activityType: 1, userName: 'mila' });
  expect(JSON.parse(persist.mock.calls[0][0].dataToSave)).toMatchObject({ analyticsId: 7 });
  expect(fired).toEqual(['refreshModuleActivitiesTabView', 'onActivityConsumed']);

  // The connection is lost, but the app does not know it yet.
  session.setOnlineStatus(true);
  server.isOffline = true;
  await tracker.saveCurrentUsageAnalytics();
  expect(persist).toHaveBeenCalledTimes(2);

  server.isOffline = false;
  server.refuse('', 401);
  await tracker.saveCurrentUsageAnalytics();
  expect(persist).toHaveBeenCalledTimes(3);
  expect(fired).toContain('ajax:failure');

  persist.mockResolvedValue(false);
  await expect(tracker.stopTracking()).rejects.toMatchObject({ status: 0 });
});

it.each([
  ['a refusal', { allowOffline: () => true }, true, 500],
  ['a no within a 200', { allowOffline: () => true }, true, 200],
  ['no connection, for those who may not work offline', { allowOffline: () => false }, false, 0],
])('fails with %s', async (_, user, isOnline, status) => {
  signInWith({}, { userName: 'mila', ...user });
  session.setOnlineStatus(isOnline);
  server.isOffline = status === 0;
  server.refuse('', status || 500, { status: false });
  await expect(track().stopTracking()).rejects.toMatchObject({ status });
  expect(persist).not.toHaveBeenCalled();
  expect(fired).not.toContain('refreshModuleActivitiesTabView');
});

const leave = (isBrowser: boolean) => () => {
  vi.spyOn(deviceInfo, 'isBrowser', 'get').mockReturnValue(isBrowser);
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
  document.dispatchEvent(new Event('visibilitychange'));
};
const silence = new Promise<any>(() => {});

beforeEach(async () => {
  await (await OfflineHelper.openDb()).exec('DELETE FROM AnalyticsSyncData');
  newestIds.clear();
});

/** Puts the real offline queue in the place of the mock, and signs somebody in who may send from it. */
async function useQueue(userName = 'mila') {
  session.storeUserToken(userName);
  signInWith({}, { userName, dbPointer: 'acme', allowOffline: () => true });
  persist.mockImplementation(persistAnalyticsData);
  let analyticsId = 9;
  server.answer('Details', () => ({ analyticsId: analyticsId++ }));
}
const queued = async () => {
  const database = await OfflineHelper.openDb();
  return database.all<any>('SELECT * FROM AnalyticsSyncData ORDER BY rowid');
};
/** The ids under which usage has arrived, each with its time. */
const saved = () =>
  sent().flatMap((body) => (body?.metaData ? [[body.analyticsId, body.actualTimeSpent]] : []));

it('queues what is used offline, and goes on under the id that it was sent under', async () => {
  await useQueue();
  session.setOnlineStatus(false);
  const tracker = track({ isHostedModule: true, moduleId: 55, isSentWithoutModule: true });
  tracker.setControlTimeout();
  vi.advanceTimersByTime(5000);
  await tracker.saveCurrentUsageAnalytics(true);
  expect((await queued()).map(({ analyticsId }) => analyticsId)).toEqual([null]);
  session.setOnlineStatus(true);
  // The tracker saves by itself when the connection has changed.
  for (const name of ['offline', 'online']) {
    vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(name === 'online');
    window.dispatchEvent(new Event(name));
  }
  await vi.advanceTimersByTimeAsync(100);
  await tracker.stopTracking();
  expect(saved().map(([analyticsId]) => analyticsId)).toEqual([9, 10, 11, 11]);
  // The queue finds a partner's activity with its module. What is sent directly doesn't name it.
  const ofPartner = server.sent.map(({ url }) => url.includes('?isHostedModule=true&moduleId=55'));
  expect(ofPartner).toEqual([true, true, true, true, true, true, false]);
});

it('queues the closing save at once while an earlier one is still being sent from the queue', async () => {
  await useQueue();
  session.setOnlineStatus(false);
  const tracker = track();
  session.setOnlineStatus(true);
  const answer = server.hold('Details');
  void tracker.saveCurrentUsageAnalytics();
  await vi.advanceTimersByTimeAsync(100);
  const left = tracker.stopTracking();
  await vi.advanceTimersByTimeAsync(100);
  const count = (await queued()).length;
  await answer({ analyticsId: 9 });
  await left;
  expect(count).toBe(2);
  expect(sent().flatMap((body) => body?.closingActivity ?? [])).toEqual([false, true]);
});

it('leaves usage that waits in the queue to the person whose it is', async () => {
  await useQueue();
  session.setOnlineStatus(false);
  const tracker = track();
  tracker.setControlTimeout();
  session.setOnlineStatus(true);
  const answer = server.hold('Details');
  void tracker.saveCurrentUsageAnalytics();
  await vi.advanceTimersByTimeAsync(100);
  session.forgetUserToken();
  await useQueue('kofi');
  await answer({ analyticsId: 9 });
  await vi.advanceTimersByTimeAsync(600_000);
  await tracker.saveCurrentUsageAnalytics(true);
  expect(saved()).toEqual([]);
  expect((await queued()).map(({ userName }) => userName)).toEqual(['mila']);
});

/** Leaves an activity after five seconds, on a line that is up but silent. Returns the function that replies. */
async function leaveOnSilentLine() {
  const answer = server.hold('update');
  const tracker = track();
  vi.advanceTimersByTime(5000);
  const left = tracker.stopTracking();
  await vi.advanceTimersByTimeAsync(3000);
  await left;
  server.answer('update', { status: true });
  return answer;
}
const status = (code: number) => new Response('', { status: code });

it.each([
  ['counts once if the reply comes late', {}, false],
  ['is sent again after a late refusal', status(403), true],
  ['is sent again after a late no', { status: false }, true],
  ['is sent again if the session had ended', status(401), true],
])('on a silent line, nobody waits longer than three seconds, and usage %s', async (_, reply, isRepeated) => {
  await useQueue();
  const answer = await leaveOnSilentLine();
  const again = track({ analyticsId: 8 }).stopTracking();
  await vi.advanceTimersByTimeAsync(3000);
  await again;
  // While the request is under way, the queue sends neither its usage nor what is newer.
  expect(saved()).toEqual([[7, 5000]]);
  expect(await queued()).toHaveLength(2);
  fired.length = 0;
  await answer(reply);
  await vi.advanceTimersByTimeAsync(2000);
  expect(fired).toContain('offline:queued');
  expect(fired.includes('refreshCompletedModules')).toBe(!isRepeated);
  // No alert disturbs what the learner does by now.
  expect(fired).not.toContain('ajax:failure');
  await OfflineHelper.syncAnalytics(session.getAppUser());
  const times = isRepeated ? [5000, 5000, 0] : [5000, 0];
  expect(saved()).toEqual(times.map((time, index) => [[7, 9, 10][index], time]));
  expect(await queued()).toEqual([]);
});

it('opening the activity again waits for usage that is still on its way', async () => {
  await useQueue();
  const answer = await leaveOnSilentLine();
  const handleOpen = vi.fn();
  void sendProgressOf(70).then(handleOpen);
  await vi.advanceTimersByTimeAsync(2000);
  expect(handleOpen).not.toHaveBeenCalled();
  await answer();
  await vi.advanceTimersByTimeAsync(100);
  expect(handleOpen).toHaveBeenCalled();
});

it('usage that completes the activity is on its way, too, while earlier usage is', async () => {
  await useQueue();
  const tracker = track();
  const answerFirst = server.hold('update');
  void tracker.saveCurrentUsageAnalytics();
  await vi.advanceTimersByTimeAsync(3000);
  usage.mockResolvedValue({ markComplete: true });
  const answerLast = server.hold('update');
  const left = tracker.stopTracking();
  await vi.advanceTimersByTimeAsync(3000);
  await left;
  const handleArrival = vi.fn();
  void awaitUsage(70).then(handleArrival);
  await answerFirst();
  await vi.advanceTimersByTimeAsync(100);
  expect(handleArrival).not.toHaveBeenCalled();
  await answerLast();
  await vi.advanceTimersByTimeAsync(100);
  expect(handleArrival).toHaveBeenCalled();
});

it.each([
  ['', () => {}],
  [' to the usage of a browser’s hidden page', leave(true)],
])('after a logout, a late reply%s still counts', async (_, hide) => {
  await useQueue();
  hide();
  const answer = await leaveOnSilentLine();
  session.forgetUserToken();
  signInWith({}, { userName: 'kofi', allowOffline: () => false });
  await answer();
  await vi.advanceTimersByTimeAsync(100);
  await useQueue();
  expect(await queued()).toEqual([]);
});

it.each([
  ['is kept for their next sign-in', 'mila', ['mila']],
  ['isn’t sent as the usage of somebody else', 'kofi', []],
])('the last usage of somebody whose session has ended %s', async (_, next, kept) => {
  await useQueue();
  session.forgetUserToken();
  const answer = server.hold('update');
  const left = track().stopTracking();
  await vi.advanceTimersByTimeAsync(100);
  await useQueue(next);
  await answer(status(401));
  await left.catch(() => undefined);
  expect((await queued()).map(({ userName }) => userName)).toEqual(kept);
});

const { DIGITAL_WHITEBOARD, QUIZ } = ActivityTypes;
it.each([
  ['waits for it, but nobody for more than three seconds', false, DIGITAL_WHITEBOARD, () => {}, []],
  ['is told besides if it completes the activity', true, DIGITAL_WHITEBOARD, () => {}, [[7, 0]]],
  ['isn’t told before a quiz’s answers', true, QUIZ, () => {}, []],
  ['is told at once when a browser’s tab is left', false, DIGITAL_WHITEBOARD, leave(true), [[7, 0]]],
])('usage behind what the server doesn’t answer %s', async (_, markComplete, activityType, act, told) => {
  await useQueue();
  const tracker = track({ activityType });
  server.isOffline = true;
  await tracker.saveCurrentUsageAnalytics();
  server.isOffline = false;
  const answer = server.hold('get');
  server.sent.length = 0;
  vi.advanceTimersByTime(5000);
  usage.mockResolvedValue({ metaData: [1200, 50], markComplete });
  const left = tracker.stopTracking();
  await vi.advanceTimersByTimeAsync(100);
  act();
  await vi.advanceTimersByTimeAsync(told.length > 0 && !markComplete ? 100 : 3000);
  await left;
  expect(saved()).toEqual(told);
  // The time counts once.
  expect((await queued()).map(({ dataToSave }) => JSON.parse(dataToSave).actualTimeSpent)).toEqual([0, 5000]);
  await answer();
  await OfflineHelper.syncAnalytics(session.getAppUser());
});

it('a late failure of usage that is queued, too, interrupts nobody', async () => {
  await useQueue();
  const tracker = track();
  server.isOffline = true;
  await tracker.saveCurrentUsageAnalytics();
  server.isOffline = false;
  const answerQueue = server.hold('get');
  const answer = server.hold('update');
  usage.mockResolvedValue({ markComplete: true });
  const left = tracker.stopTracking();
  await vi.advanceTimersByTimeAsync(6000);
  await left;
  fired.length = 0;
  await answer(status(503));
  await vi.advanceTimersByTimeAsync(100);
  await answerQueue();
  await OfflineHelper.syncAnalytics(session.getAppUser());
  expect(fired).not.toContain('ajax:failure');
});

it('writes over no earlier visit when a browser’s tab is closed', async () => {
  await useQueue();
  session.setOnlineStatus(false);
  const tracker = track();
  tracker.setControlTimeout();
  session.setOnlineStatus(true);
  const answer = server.hold('Details');
  leave(true)();
  await vi.advanceTimersByTimeAsync(3000);
  tracker.clearControlTimeout();
  expect(saved()).toEqual([]);
  expect(await queued()).toHaveLength(1);
  await answer({ analyticsId: 9 });
  await OfflineHelper.syncAnalytics(session.getAppUser());
  expect(saved()).toEqual([[9, 0]]);
});

it.each([
  ['after three seconds', () => {}, 3000],
  ['at once when a browser’s tab is left', leave(true), 100],
])('while the offline database loads, sends usage %s', async (_, act, time) => {
  vi.spyOn(OfflineHelper, 'isBehindQueue').mockReturnValue(silence);
  const tracker = track();
  vi.advanceTimersByTime(5000);
  const left = tracker.stopTracking();
  await vi.advanceTimersByTimeAsync(0);
  expect(saved()).toEqual([]);
  act();
  await vi.advanceTimersByTimeAsync(time);
  await left;
  expect(saved()).toEqual([[7, 5000]]);
});

it('doesn’t wait for the offline database once the server has replied', async () => {
  persist.mockReturnValue(silence);
  const answer = server.hold('update');
  const left = track().stopTracking();
  await vi.advanceTimersByTimeAsync(4000);
  await answer();
  await left;
});

it.each([
  ['sends what can’t be queued', true, [[7, 0]]],
  ['fails rather than write over an earlier visit', false, []],
])('%s', async (_, isOpenedOnline, expected) => {
  persist.mockResolvedValue(false);
  vi.spyOn(OfflineHelper, 'isBehindQueue').mockResolvedValue(true);
  session.setOnlineStatus(isOpenedOnline);
  const tracker = track();
  session.setOnlineStatus(true);
  const left = tracker.stopTracking();
  if (isOpenedOnline) await left;
  else await expect(left).rejects.toMatchObject({ status: 0 });
  expect(saved()).toEqual(expected);
});

it('takes a newer id once older usage of the activity was sent under one', async () => {
  await useQueue();
  const earlier = track();
  server.isOffline = true;
  await earlier.stopTracking();
  server.isOffline = false;
  const tracker = track({ analyticsId: 8 });
  await OfflineHelper.syncAnalytics(session.getAppUser());
  await tracker.stopTracking();
  expect(saved().slice(1)).toEqual([
    [9, 0],
    [10, 0],
  ]);
});

it('after a longer fault of the server, older usage still goes first', async () => {
  await useQueue();
  const tracker = track();
  server.isOffline = true;
  await tracker.saveCurrentUsageAnalytics();
  server.isOffline = false;
  const repair = server.refuse('', 503);
  for (let times = 1; times <= 3; times++) await OfflineHelper.syncAnalytics(session.getAppUser());
  repair();
  let analyticsId = 8;
  server.answer('Details', () => ({ analyticsId: analyticsId++ }));
  server.sent.length = 0;
  usage.mockResolvedValue({ metaData: [1200, 50], markComplete: false });
  await tracker.saveCurrentUsageAnalytics();
  await OfflineHelper.syncAnalytics(session.getAppUser());
  expect(sent().flatMap((body) => (body ? [[body.analyticsId, body.metaData]] : []))).toEqual([
    [8, '[1200,0]'],
    [9, '[1200,50]'],
  ]);
});

it('doesn’t wait until the queue has sent the usage of other activities', async () => {
  await useQueue();
  session.setOnlineStatus(false);
  await track({ activityId: 71 }).stopTracking();
  const tracker = track();
  session.setOnlineStatus(true);
  const answer = server.hold('Details/71/');
  await tracker.stopTracking();
  expect(saved()).toEqual([[9, 0]]);
  await answer({ analyticsId: 10 });
  await OfflineHelper.syncAnalytics(session.getAppUser());
});

it('fails while the server goes on refusing the activity’s usage, and queues no more of it', async () => {
  await useQueue();
  session.setOnlineStatus(false);
  await track().stopTracking();
  session.setOnlineStatus(true);
  const accept = server.refuse('update', 403);
  for (let times = 1; times <= 3; times++) await OfflineHelper.syncAnalytics(session.getAppUser());
  const tracker = track({ analyticsId: 12 });
  usage.mockResolvedValue({ metaData: [1200, 50], markComplete: true });
  await expect(tracker.stopTracking()).rejects.toMatchObject({ status: 403 });
  expect(await queued()).toHaveLength(1);
  accept();
  server.sent.length = 0;
  await tracker.stopTracking();
  // The older usage still goes first.
  expect(sent().flatMap((body) => body?.metaData ?? [])).toEqual(['[1200,0]', '[1200,50]']);
  expect(await queued()).toEqual([]);
});

it('sends progress in a normal request if the browser refuses the last one of a page that is left', async () => {
  server.answer('', ({ keepalive }) => (keepalive ? Promise.reject(new TypeError('Failed to fetch')) : {}));
  leave(true)();
  await track().stopTracking();
  expect(server.sent.map(({ keepalive }) => keepalive)).toEqual([true, false]);
});

it('sends only what is new while a browser’s tab is hidden', async () => {
  const tracker = track();
  tracker.setControlTimeout();
  const saves = async () => {
    const before = server.sent.length;
    await vi.advanceTimersByTimeAsync(600_000);
    return sent()
      .slice(before)
      .map(({ metaData, closingActivity, actualTimeSpent }) => [metaData, closingActivity, actualTimeSpent]);
  };
  vi.advanceTimersByTime(5000);
  const accept = server.refuse('');
  leave(true)();
  await vi.advanceTimersByTimeAsync(0);
  accept();
  expect(await saves()).toEqual([
    ['[1200,0]', false, 5000],
    ['[1200,0]', true, 5000],
  ]);
  usage.mockResolvedValue({ metaData: [1200, 0], markComplete: false, replaced: ['[1200,0]'] });
  expect(await saves()).toEqual([]);
  usage.mockResolvedValue({ metaData: [1200, 50], markComplete: false });
  expect(await saves()).toEqual([['[1200,50]', false, 0]]);
  tracker.clearControlTimeout();
});

it('saves every two minutes, and closes only after the saves under way', async () => {
  const tracker = track();
  tracker.setControlTimeout();
  const answer = server.hold('');
  await vi.advanceTimersByTimeAsync(120_000);
  const closing = tracker.stopTracking();
  await vi.advanceTimersByTimeAsync(2000);
  expect(server.sent).toHaveLength(1);
  void answer('');
  await closing;
  expect(sent().map(({ closingActivity }) => closingActivity)).toEqual([false, true]);
  await vi.advanceTimersByTimeAsync(600_000);
  expect(server.sent).toHaveLength(2);
});

it('saves when the app is left, and does not count the time in the background', async () => {
  const tracker = track();
  tracker.setControlTimeout();
  const answer = server.hold('');
  vi.advanceTimersByTime(6000);
  // Phones correct their clocks by themselves, which must not change the measured time.
  vi.setSystemTime(Date.now() - 3_600_000);
  vi.advanceTimersByTime(4000);
  tracker.handleActualAppStateChange('background');
  await vi.advanceTimersByTimeAsync(30_000);
  expect(sent()).toMatchObject([{ closingActivity: true, actualTimeSpent: 10_000 }]);
  expect(server.sent[0].keepalive).toBe(true);
  tracker.handleActualAppStateChange('active');
  vi.advanceTimersByTime(4000);
  expect(tracker.getCurrentTotalActiveTime()).toBe(14_000);
  tracker.handleActualAppStateChange('background');
  await vi.advanceTimersByTimeAsync(0);
  // The second closing save does not repeat the time of the first, which is still under way.
  expect(sent()[1]).toMatchObject({ closingActivity: true, actualTimeSpent: 4000 });
  void answer('');
  await tracker.stopTracking();
  expect(sent()[2]).toMatchObject({ closingActivity: true, actualTimeSpent: 0 });
});

it('measures only the time that counts for the kind of activity', async () => {
  const video = track({ ignoreResumeOnForeground: true });
  video.handleActualAppStateChange('inactive');
  video.handleActualAppStateChange('active');
  const scorm = track({ neverResume: true });
  const link = track({ browserMode: true });
  vi.advanceTimersByTime(3000);
  expect(link.getBrowserTimeSpent()).toBeNull();
  link.startBrowserTimer();
  vi.advanceTimersByTime(3000);
  link.stopBrowserTimer();
  expect(link.getBrowserTimeSpent()).toBe(3000);
  expect([video, scorm, link].map((tracker) => tracker.getCurrentTotalActiveTime())).toEqual([0, 0, 0]);
  scorm.neverResume = false;
  scorm.resumeActualTime();
  vi.advanceTimersByTime(2000);
  expect(scorm.getCurrentTotalActiveTime()).toBe(2000);
});

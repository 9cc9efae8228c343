import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { ActivityTypes } from '../../core/activityTypes';
import { AppEvents } from '../../core/events/AppEvents';
import { refreshEvents } from '../../core/events/refreshEvents';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import { session } from '../../core/session/session';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { deviceInfo } from '../../platform/device';
import { AnalyticsTracker, type AnalyticsTrackerOptions } from './AnalyticsTracker';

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
const silence = new Promise<object>(() => {});
it.each([
  ['once, for two saves at the same time', { analyticsId: 9 }, () => {}, [9, 9], 0],
  ['but queues the saves if it gets none', null, () => {}, [], 2],
  ['but queues the saves if a phone’s app is left meanwhile', silence, leave(false), [], 2],
  ['but saves under the old one if a browser’s tab is left meanwhile', silence, leave(true), [7, 7], 0],
])('asks for an id of its own after opening offline, %s', async (_, details, act, ids, queued) => {
  session.setOnlineStatus(false);
  const tracker = track({ isHostedModule: true, moduleId: 55 });
  vi.advanceTimersByTime(5000);
  session.setOnlineStatus(true);
  server.answer('getDocumentActivityDetails/70/', details);
  const saves = [tracker.saveCurrentUsageAnalytics(true), tracker.saveCurrentUsageAnalytics(true)];
  await vi.advanceTimersByTimeAsync(100);
  act();
  await Promise.all(saves);
  const [first, ...records] = sent();
  expect(first).toBeUndefined();
  expect(server.sent[0].url).toContain('?isHostedModule=true&moduleId=55');
  expect(records.map(({ analyticsId }) => analyticsId)).toEqual(ids);
  const kept = persist.mock.calls.map(([{ dataToSave }]) => JSON.parse(dataToSave));
  expect(kept).toHaveLength(queued);
  const times = [...records, ...kept].map(({ actualTimeSpent }) => actualTimeSpent);
  expect(times).toEqual([5000, 0]);
});

it.each([true, false])(
  'leaves no save that waits for its id to the next person (in a browser: %s)',
  async (isBrowser) => {
    session.storeUserToken('mila');
    session.setOnlineStatus(false);
    const tracker = track();
    session.setOnlineStatus(true);
    server.answer('getDocumentActivityDetails/70/', silence);
    void tracker.saveCurrentUsageAnalytics();
    await vi.advanceTimersByTimeAsync(100);
    session.forgetUserToken();
    signInWith({}, { userName: 'kofi', allowOffline: () => true });
    session.storeUserToken('kofi');
    leave(isBrowser)();
    await vi.advanceTimersByTimeAsync(100);
    expect(persist).not.toHaveBeenCalled();
    expect(server.lines().filter((line) => line.startsWith('POST'))).toEqual([]);
  },
);

it.each([
  ['follows it once that is sent', true, false, () => {}, ['sent']],
  ['is queued behind what the server doesn’t answer', false, false, () => {}, ['queued']],
  ['is sent in any case if it completes the activity', false, true, () => {}, ['sent']],
  ['is queued at once when a phone’s app is left', false, false, leave(false), ['queued', 'queued']],
  ['is sent at once when a browser’s tab is left', false, false, leave(true), ['sent', 'sent']],
])('usage with older usage in the queue %s', async (_, isTaken, markComplete, act, expected) => {
  usage.mockResolvedValue({ metaData: [1], markComplete });
  const isQueued = vi.spyOn(OfflineHelper, 'isUsageQueued').mockResolvedValue(true);
  vi.spyOn(OfflineHelper, 'syncAnalytics').mockImplementation(async () => {
    if (!isTaken) await silence;
    isQueued.mockResolvedValue(false);
  });
  const tracker = track();
  tracker.setControlTimeout();
  void tracker.saveCurrentUsageAnalytics();
  await vi.advanceTimersByTimeAsync(100);
  act();
  // Nobody who leaves the app has the time to wait.
  await vi.advanceTimersByTimeAsync(expected.length > 1 ? 100 : 3000);
  expect([...sent().map(() => 'sent'), ...persist.mock.calls.map(() => 'queued')]).toEqual(expected);
  tracker.clearControlTimeout();
});

it.each([
  ['under a newer id, as that gets one of its own', { analyticsId: 9 }, {}, [9, 9], 1],
  ['under its own id if the server gives no other one', null, {}, [7, 7], 2],
  ['under its own id if that might be another activity’s', { analyticsId: 9 }, { keepsId: true }, [7, 7], 0],
])('after usage was queued, saves %s', async (_, details, options, ids, questions) => {
  const tracker = track(options);
  server.isOffline = true;
  await tracker.saveCurrentUsageAnalytics();
  server.isOffline = false;
  server.answer('getDocumentActivityDetails/70/', details);
  server.sent.length = 0;
  for (let times = 1; times <= 2; times++) await tracker.saveCurrentUsageAnalytics();
  expect(sent().flatMap((body) => body?.analyticsId ?? [])).toEqual(ids);
  expect(server.lines().filter((line) => line.startsWith('GET'))).toHaveLength(questions);
  expect(persist).toHaveBeenCalledOnce();
});

it('queues usage whose newer id doesn’t come soon: nobody waits for it', async () => {
  const tracker = track();
  server.isOffline = true;
  await tracker.saveCurrentUsageAnalytics();
  server.isOffline = false;
  server.answer('getDocumentActivityDetails/70/', silence);
  const left = tracker.stopTracking();
  await vi.advanceTimersByTimeAsync(3000);
  await left;
  expect(persist).toHaveBeenCalledTimes(2);
});

it('asks for a newer id again if usage was queued before the last one came', async () => {
  const tracker = track();
  tracker.setControlTimeout();
  server.isOffline = true;
  await tracker.saveCurrentUsageAnalytics();
  server.isOffline = false;
  const answer = server.hold('getDocumentActivityDetails/70/');
  const save = tracker.saveCurrentUsageAnalytics();
  await vi.advanceTimersByTimeAsync(100);
  leave(false)();
  await save;
  await answer({ analyticsId: 9 });
  await vi.advanceTimersByTimeAsync(100);
  server.answer('getDocumentActivityDetails/70/', { analyticsId: 12 });
  await tracker.saveCurrentUsageAnalytics();
  expect(server.bodyOf('updateAnalytics')).toMatchObject({ analyticsId: 12 });
  tracker.clearControlTimeout();
});

it('after a longer fault of the server, older usage still goes first', async () => {
  signInWith({}, { userName: 'mila', dbPointer: 'acme', allowOffline: () => true });
  session.storeUserToken('token');
  persist.mockImplementation(persistAnalyticsData);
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
  await vi.advanceTimersByTimeAsync(5000);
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

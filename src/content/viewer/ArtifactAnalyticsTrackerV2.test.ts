import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { ArtifactAnalyticsTrackerV2 } from './ArtifactAnalyticsTrackerV2';
import { ArtifactsAPIHelper } from './ArtifactsAPIHelper';

const server = fakeServer();

beforeEach(() => {
  vi.useFakeTimers();
  signInWith({}, { userName: 'mila' });
});
afterEach(() => {
  vi.useRealTimers();
});

const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);
const reports = () =>
  server.sent.map(({ url }) => {
    const { searchParams } = new URL(url);
    return ['analyticsId', 'timeSpent', 'lastPlayedDuration'].map((name) => Number(searchParams.get(name)));
  });
const track = (artifactType: string, more = {}) =>
  new ArtifactAnalyticsTrackerV2({ moduleId: 'a/b', artifactType, ...more });

it('counts one visit, even if the first reply is slow', async () => {
  const answer = server.hold('a%2Fb/track');
  const tracker = track('article');
  void tracker.startTrackingArtifact();
  await pass(30.9);
  tracker.pauseTracking();
  tracker.pauseTracking();
  await pass(60);
  await answer({ analyticsId: 7, isComplete: false });
  await pass(0);
  expect(reports()).toEqual([
    [0, 10, 0],
    [7, 30, 0],
  ]);
});

it('stops the regular reports of an idle article, but counts all of its time at the end', async () => {
  server.answer('track', { analyticsId: 7, isComplete: false });
  const tracker = track('article');
  void tracker.startTrackingArtifact();
  await pass(500);
  // The phone's clock is set back by an hour, which must not change the measured time.
  vi.setSystemTime(Date.now() - 3_600_000);
  await pass(500);
  void tracker.endTracking();
  await pass(0);
  expect(reports().map(([, time]) => time)).toEqual([10, 120, 120, 1000]);
});

it('remembers the position in a video when its player is gone or doesn’t answer', async () => {
  server.answer('track', { analyticsId: 7, isComplete: false });
  let getPosition: () => Promise<number> | undefined = async () => 0;
  const tracker = track('video', { lastPlayedDuration: 40, getPosition: () => getPosition() });
  tracker.resumeTracking();
  await pass(1);
  getPosition = async () => 52.5;
  await tracker.updatePosition();
  getPosition = () => new Promise(() => {});
  tracker.pauseTracking();
  await pass(2);
  tracker.resumeTracking();
  await pass(2);
  getPosition = () => undefined;
  void tracker.endTracking();
  await pass(0);
  expect(reports().map(([, , position]) => position)).toEqual([40, 52.5, 52.5]);
});

it('doesn’t report a paused video again when it closes: another device may have continued it', async () => {
  server.answer('track', { analyticsId: 7, isComplete: false });
  let position = 0;
  const tracker = track('video', { getPosition: async () => position });
  tracker.resumeTracking();
  await pass(180);
  position = 180;
  const accept = server.refuse('track');
  tracker.pauseTracking();
  await pass(0);
  accept();
  expect(await tracker.endTracking()).toBe(true);
  // Players correct their position a little after a pause.
  position = 180.2;
  expect(await tracker.endTracking()).toBe(true);
  expect(reports()).toEqual([
    [0, 10, 0],
    [7, 120, 0],
    [7, 180, 180],
    [7, 180, 180],
  ]);
  // The learner has moved on without playing.
  position = 240;
  await tracker.endTracking();
  expect(reports().at(-1)).toEqual([7, 180, 240]);
});

it.each([
  ['the place before the visit', 40, 60],
  ['that of an earlier report, as a text', '52.5', 60],
  ['that of a newer visit on another device', 9, 9],
  ['the place before a visit that reached the end', 40, 0, 61],
])('opens a video where it was left if the server has %s', async (_, held, expected, duration = 300) => {
  server.answer('track', { analyticsId: 7, isComplete: false });
  let position = 52.5;
  const tracker = track('video', { lastPlayedDuration: 40, getPosition: async () => position });
  tracker.resumeTracking();
  await pass(1);
  position = 60;
  await tracker.endTracking();
  server.answer('a%2Fb?view', { moduleId: 'a/b', lastPlayedDuration: held, duration });
  const item = await ArtifactsAPIHelper.getArtifacts({ artifactId: 'a/b', viewSource: 'search' });
  expect(item.lastPlayedDuration).toBe(expected);
});

it('continues after a failure, and stops once the server calls the item complete', async () => {
  const accept = server.refuse('track');
  const tracker = track('article');
  expect(await tracker.startTrackingArtifact()).toBe(false);
  expect(tracker.hasInitialAnalyticsBeenCreated).toBe(false);
  accept();
  server.answer('track', { analyticsId: 7, isComplete: true });
  await pass(120);
  expect(tracker.isArtifactCompleted).toBe(true);
  const sent = server.sent.length;
  await pass(600);
  expect(await tracker.endTracking()).toBe(true);
  expect(server.sent.length).toBe(sent);
});

it.each([
  ['what was read, and stops there', 'article', [10, 30, 30]],
  ['what was watched, and goes on', 'video', [10, 30, 90]],
])('when the browser hides the page, reports %s', async (_, kind, times) => {
  server.answer('track', { analyticsId: 7, isComplete: false });
  const tracker = track(kind);
  tracker.resumeTracking();
  if (kind === 'article') void tracker.startTrackingArtifact();
  await pass(30);
  tracker.leaveApp();
  // Sent at once and with `keepalive`, because the page may be closed any moment.
  expect(server.sent.map(({ keepalive }) => keepalive)).toEqual([false, true]);
  await pass(60);
  void tracker.endTracking();
  await pass(0);
  expect(reports().map(([, time]) => time)).toEqual(times);
});

import { act, fireEvent, render, screen } from '@testing-library/react';
import { useImperativeHandle } from 'react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { activityPlayer } from '../../../../test/activityPlayer';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { OfflineHelper } from '../../../core/offline/OfflineHelper';
import type { YoutubePlayerViewProps } from '../../../media/players/YoutubePlayerView';
import { queryClient } from '../../../ui/lists/queryClient';
import { PageInView } from '../../../ui/useInView';
import { YoutubeActivityView } from './YoutubeActivityView';

const DURATION = 200;
const film = vi.hoisted(() => ({
  position: 0,
  plays: false,
  tell: (_: string) => {},
  fail: () => {},
  seekTo: vi.fn(),
}));
vi.mock('../../../media/players/YoutubePlayerView', () => ({
  YoutubePlayerView({ playerRef, playVideo = true, onChangeState, onUnavailable }: YoutubePlayerViewProps) {
    film.plays = playVideo;
    useImperativeHandle(playerRef, () => ({
      getDuration: async () => DURATION,
      getCurrentTime: async () => film.position,
      seekTo: film.seekTo,
    }));
    film.tell = (state) => onChangeState?.(state);
    film.fail = () => onUnavailable?.();
    return null;
  },
}));

const server = fakeServer();
const { calls, props } = activityPlayer();
const saved = () =>
  server.sent
    .filter(({ url }) => url.includes('updateAnalytics'))
    .map(({ headers, body }) => {
      const { lastPlayedDuration, totalWatchTime } = JSON.parse(body.metaData);
      return [body.analyticsId, atob(headers.authToken), lastPlayedDuration, Math.round(totalWatchTime)];
    });

const BEFORE = '{"lastPlayedDuration":40,"totalWatchTime":100}';
let visits: number;
beforeEach(() => {
  vi.useFakeTimers();
  film.seekTo.mockReset();
  visits = 0;
  signInWith({}, { userName: 'mila', allowOffline: () => false, clientSegment: 'Corporate' });
  server.answer('updateAnalytics', {});
  server.answer('getActivityById/7/', () => ({
    metaInformation: '{"videoId":"a"}',
    analyticsMetaData: BEFORE,
    analyticsId: ++visits,
  }));
});
afterEach(() => {
  vi.useRealTimers();
  queryClient.clear();
});

const pass = (seconds: number) => act(() => vi.advanceTimersByTimeAsync(seconds * 1000));
async function become(state: string, seconds = 0) {
  act(() => film.tell(state));
  await pass(seconds);
  if (state === 'playing') film.position += seconds;
}
const openVideo = async () => {
  const view = render(<YoutubeActivityView {...props()} />);
  await pass(1);
  await become('unstarted', 1);
  return view;
};
const canComplete = () => screen.getByTestId('activity-next').getAttribute('aria-disabled') !== 'true';

it('can be completed once three quarters were watched, earlier visits included', async () => {
  await openVideo();
  expect(film.seekTo.mock.calls).toEqual([[40]]);
  film.position = 40;
  await become('playing', 30);
  await become('buffering', 60);
  expect(canComplete()).toBe(false);
  await become('playing', 21);
  expect(canComplete()).toBe(true);
  fireEvent.click(screen.getByTestId('activity-next'));
  await pass(3);
  expect(calls.onNext).toHaveBeenCalledTimes(1);
  expect(saved()).toEqual([[1, 'true', 91, 151]]);
});

it('can be completed if the video was removed', async () => {
  await openVideo();
  expect(canComplete()).toBe(false);
  act(() => film.fail());
  // The next check of the watched time finds too little.
  await become('playing', 4);
  await become('paused', 1);
  expect(canComplete()).toBe(true);
  fireEvent.click(screen.getByTestId('activity-next'));
  await pass(3);
  expect(calls.onNext).toHaveBeenCalledTimes(1);
  expect(saved().at(-1)?.[1]).toBe('true');
});

it('saves at each pause, and starts a new record when the video goes on', async () => {
  await openVideo();
  await become('playing', 5);
  await become('paused', 1);
  await become('playing', 5);
  await become('buffering', 1);
  fireEvent.click(screen.getByTestId('activity-back'));
  await pass(1);
  expect(calls.onBack).toHaveBeenCalledTimes(1);
  expect(saved().map(([visit, , , watched]) => [visit, watched])).toEqual([
    [1, 105],
    [2, 110],
  ]);
});

it('saves each pause to its own record, also while progress made offline is still being sent', async () => {
  await openVideo();
  signInWith({}, { userName: 'mila', allowOffline: () => true, clientSegment: 'Corporate' });
  vi.spyOn(OfflineHelper, 'syncAnalytics').mockReturnValue(new Promise(() => {}));
  for (let count = 1; count <= 2; count++) {
    await become('playing', 1);
    await become('paused', 1);
  }
  expect(saved().map(([visit]) => visit)).toEqual([1, 2]);
});

it('saves a pause to its own record, also if the server is slow to open that', async () => {
  await openVideo();
  await become('playing', 1);
  await become('paused', 1);
  const reply = server.hold('getActivityById/7/');
  await become('playing', 1);
  await become('paused', 1);
  await act(() => reply({ analyticsId: 2 }));
  await pass(1);
  expect(saved().map(([visit]) => visit)).toEqual([1, 2]);
});

it.each(['buffering', 'paused'])(
  'starts only one new record if the video is %s while an earlier pause is being saved',
  async (state) => {
    await openVideo();
    await become('playing', 1);
    const reply = server.hold('updateAnalytics');
    for (const next of ['paused', 'playing', state, 'playing']) await become(next, 1);
    await act(() => reply({}));
    await pass(30);
    fireEvent.click(screen.getByTestId('activity-back'));
    await pass(1);
    expect(visits).toBe(2);
    expect(server.bodyOf('updateAnalytics').actualTimeSpent).toBeGreaterThan(30_000);
  },
);

it.each([
  ['before the visit', BEFORE, 50, 110],
  ['at its first pause', '', 50, 110],
  ['on another device', '{"lastPlayedDuration":9,"totalWatchTime":300}', 9, 300],
])(
  'opened again at once, goes on at the right place if the server has that %s',
  async (_, held, ...expected) => {
    const { unmount } = await openVideo();
    for (const position of [45, 50]) {
      await become('playing', 5);
      film.position = position;
      await become('paused', 1);
    }
    unmount();
    queryClient.clear();
    const firstSave = server.sent.find(({ url }) => url.includes('updateAnalytics'))?.body.metaData;
    server.answer('getActivityById/7/', {
      metaInformation: '{"videoId":"a"}',
      analyticsMetaData: held || firstSave,
      analyticsId: 9,
    });
    film.seekTo.mockReset();
    await openVideo();
    fireEvent.click(screen.getByTestId('activity-back'));
    await pass(1);
    expect([film.seekTo.mock.lastCall?.[0], saved().at(-1)?.[3]]).toEqual(expected);
  },
);

it('doesn’t save while a message explains the link to the video’s site', async () => {
  await openVideo();
  await become('playing', 5);
  fireEvent.click(screen.getByTestId('youtube-site'));
  await become('paused', 1);
  expect(saved()).toEqual([]);
});

it('pauses while another screen covers it, and then goes on unless the learner had paused it', async () => {
  const page = (isInView: boolean) => (
    <PageInView value={isInView}>
      <YoutubeActivityView {...props()} />
    </PageInView>
  );
  const { rerender } = render(page(true));
  await pass(1);
  const coverFor = async (pauses: string[]) => {
    rerender(page(false));
    const wasPlaying = film.plays;
    for (const state of pauses) await become(state, 1);
    rerender(page(true));
    return [wasPlaying, film.plays];
  };
  await become('playing', 1);
  expect(await coverFor(['paused'])).toEqual([false, true]);
  await become('playing', 1);
  await become('paused', 1);
  expect(await coverFor([])).toEqual([false, false]);
  await become('playing', 1);
  expect(await coverFor(['paused'])).toEqual([false, true]);
});

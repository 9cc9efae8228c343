import { act, fireEvent, render, screen } from '@testing-library/react';
import { createRef, useEffect } from 'react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { buildSettings } from '../../platform/buildSettings';
import { orientation } from '../../platform/orientation';
import { takeTurn } from '../../platform/playTurns';
import type { YoutubePlayerHandle } from '../../platform/youtubePlayer';
import { OrientationHelper } from '../../ui/OrientationHelper';
import { PageInView } from '../../ui/useInView';
import { YouTubeThumbnailView } from './YouTubeThumbnailView';
import { YoutubePlayerView } from './YoutubePlayerView';

const ORIGIN = 'http://localhost:4100';

/** Plays the part of YouTube's page: answers messages, and its video follows the fake clock. */
function fakeSite(duration: number) {
  const frame = screen.getByTitle('YouTube') as HTMLIFrameElement;
  const site = { position: 0, state: -1, greetings: 0, error: 0 };
  const say = (event: string, info?: unknown, origin = ORIGIN) =>
    act(() => {
      const data = JSON.stringify({ event, info });
      window.dispatchEvent(new MessageEvent('message', { data, origin, source: contentWindow as any }));
    });
  const become = (state: number) => {
    site.state = state;
    return say('onStateChange', state);
  };
  const commands: Record<string, (...args: any[]) => void> = {
    playVideo: () => become(1),
    pauseVideo: () => site.state === 1 && become(2),
    addEventListener: (event) => event === 'onError' && site.error && say('onError', site.error),
    seekTo: (seconds) => {
      site.position = seconds;
    },
  };
  const contentWindow = {
    postMessage: (text: string, origin: string) => {
      expect(origin).toBe(ORIGIN);
      const { event, func, args } = JSON.parse(text);
      // YouTube's page misses the first greeting, because it is still loading.
      if (event === 'listening' && ++site.greetings === 2) {
        setTimeout(() => {
          say('initialDelivery', { playerState: -1, currentTime: 0, duration: 0 });
          say('onReady');
        });
      }
      if (event === 'command') setTimeout(() => commands[func]?.(...args));
    },
  };
  Object.defineProperty(frame, 'contentWindow', { value: contentWindow });
  setInterval(() => {
    if (site.state !== 1) return;
    site.position = Math.min(duration, site.position + 1);
    say('infoDelivery', { currentTime: site.position, duration });
    if (site.position === duration) become(0);
  }, 1000);
  fireEvent.load(frame);
  return { say, site };
}

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});
const pass = (seconds: number) => {
  for (let step = 0; step < seconds * 4; step++) act(() => vi.advanceTimersByTime(250));
};

it('plays, pauses, resumes and seeks, and reports duration and position', async () => {
  const player = createRef<YoutubePlayerHandle>();
  const onChangeState = vi.fn();
  const view = (playVideo: boolean) => (
    <YoutubePlayerView videoId="a/b" playerRef={player} playVideo={playVideo} onChangeState={onChangeState} />
  );
  const { rerender } = render(view(true));
  expect(screen.getByTitle('YouTube').getAttribute('src')).toContain('/embed/a%2Fb?');
  expect(document.querySelector('img')).toBeTruthy();
  const duration = player.current!.getDuration();
  const { say } = fakeSite(20);
  pass(3.5);
  expect(document.querySelector('img')).toBeNull();
  expect(await duration).toBe(20);
  rerender(view(false));
  pass(5);
  const reached = await player.current!.getCurrentTime();
  expect(reached).toBeGreaterThan(1);
  expect(reached).toBeLessThan(5);
  player.current!.seekTo(18);
  expect(await player.current!.getCurrentTime()).toBe(18);
  rerender(view(true));
  say('onStateChange', 3, 'https://elsewhere.example');
  pass(5);
  expect(onChangeState.mock.calls.flat()).toEqual(['unstarted', 'playing', 'paused', 'playing', 'ended']);
});

it('pauses for what begins next, until somebody starts it again', () => {
  const onChangeState = vi.fn();
  render(<YoutubePlayerView videoId="a" onChangeState={onChangeState} />);
  const { say } = fakeSite(20);
  pass(2);
  // After a wait for the network, the video says again that it is playing.
  say('onStateChange', 3);
  say('onStateChange', 1);
  act(() => void takeTurn());
  pass(2);
  say('onStateChange', 1);
  pass(2);
  const states = ['unstarted', 'playing', 'buffering', 'playing', 'paused', 'playing'];
  expect(onChangeState.mock.calls.flat()).toEqual(states);
});

it.each([
  [5, false],
  [100, true],
  [150, true],
])('after YouTube’s error %i, the video is gone: %s', (error, isGone) => {
  const onUnavailable = vi.fn();
  render(<YoutubePlayerView videoId="a" onUnavailable={onUnavailable} />);
  const { say, site } = fakeSite(20);
  say('onError', error);
  // YouTube's explanation is no longer covered.
  expect(document.querySelector('img') === null).toBe(isGone);
  onUnavailable.mockClear();
  site.error = error;
  pass(1);
  expect(onUnavailable).toHaveBeenCalledTimes(Number(isGone));
});

function UprightScreen() {
  useEffect(() => OrientationHelper.holdOrientation('PORTRAIT'), []);
  return <YoutubePlayerView videoId="a" />;
}

it.each([
  ['turns a phone on its side upright', 'LANDSCAPE', true, ['PORTRAIT', 'PORTRAIT']],
  ['leaves an upright phone as it is', 'PORTRAIT', true, ['PORTRAIT']],
  ['turns no screen that covers the video', 'LANDSCAPE', false, ['PORTRAIT']],
] as const)('a pause %s, and leaves no lock behind', async (_, held, isInView, locks) => {
  const done: string[] = [];
  vi.spyOn(orientation, 'current').mockReturnValue(held);
  vi.spyOn(orientation, 'lock').mockImplementation(async (wanted) => done.push(wanted) > 0);
  vi.spyOn(orientation, 'unlock').mockImplementation(async () => done.push('free') > 0);
  const { unmount } = render(
    <PageInView value={isInView}>
      <UprightScreen />
    </PageInView>,
  );
  fakeSite(20).say('onStateChange', 2);
  await vi.waitFor(() => expect(done).toEqual(locks));
  unmount();
  await vi.waitFor(() => expect(done).toEqual([...locks, 'free']));
});

it.each([
  { why: 'can’t be reached', isAccessRestricted: true, address: ORIGIN },
  { why: 'is switched off', isAccessRestricted: false, address: '' },
])('says that the video isn’t available where YouTube $why', ({ isAccessRestricted, address }) => {
  vi.spyOn(buildSettings, 'YOUTUBE_URL', 'get').mockReturnValue(address);
  render(<YoutubePlayerView videoId="a" isAccessRestricted={isAccessRestricted} />);
  expect(screen.getByText('Video not available')).toBeTruthy();
  expect(screen.queryByTitle('YouTube')).toBeNull();
});

it('a tap on a still picture reports the video that it shows now', () => {
  const onPress = vi.fn();
  const { rerender } = render(<YouTubeThumbnailView videoId="a" onPress={onPress} />);
  rerender(<YouTubeThumbnailView videoId="b" type="maximum" onPress={onPress} />);
  expect(document.querySelector('img')?.src).toMatch(/\/vi\/b\/maxresdefault\.jpg$/);
  fireEvent.click(screen.getByRole('button'));
  expect(onPress.mock.calls).toEqual([['b']]);
});

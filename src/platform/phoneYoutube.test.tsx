import { act, render } from '@testing-library/react';
import { createRef, useEffect, useImperativeHandle } from 'react';
import { BackHandler } from 'react-native';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { YoutubePlayer, type YoutubePlayerHandle } from './youtubePlayer.tsx';

/** Behaves like a page in a phone's web view: once the system has ended it, it never answers. */
const page = vi.hoisted(() => ({ props: {} as any, position: 0, isEnded: false, mounted: vi.fn() }));
vi.mock('react-native-youtube-iframe', () => ({
  default: ({ ref, ...props }: any) => {
    page.props = props;
    useImperativeHandle(ref, () => ({
      getCurrentTime: () => (page.isEnded ? new Promise(() => {}) : Promise.resolve(page.position)),
    }));
    // biome-ignore lint/correctness/useExhaustiveDependencies: a new player counts, not new properties
    useEffect(() => page.mounted(props.initialPlayerParams.start), []);
    return null;
  },
}));

beforeEach(() => {
  vi.useFakeTimers();
  Object.assign(page, { position: 0, isEnded: false });
  page.mounted.mockReset();
});
afterEach(() => vi.useRealTimers());

const pass = (seconds: number) => act(() => vi.advanceTimersByTimeAsync(seconds * 1000));
const become = (state: string) => act(() => page.props.onChangeState(state));
function open() {
  const player = createRef<YoutubePlayerHandle>();
  const onChangeState = vi.fn();
  render(<YoutubePlayer ref={player} videoId="a" play height={200} onChangeState={onChangeState} />);
  act(() => page.props.onReady());
  return { player, states: () => onChangeState.mock.calls.flat() };
}

it('knows the position of a video whose page the system ended, and goes on there when asked', async () => {
  const { player, states } = open();
  become('unstarted');
  become('playing');
  page.position = 61.5;
  await pass(3);
  page.isEnded = true;
  const answer = player.current?.getCurrentTime();
  await pass(2);
  expect(await answer).toBe(61.5);

  act(() => page.props.webViewProps.onContentProcessDidTerminate());
  Object.assign(page, { position: 0, isEnded: false });
  act(() => page.props.onReady());
  expect(page.mounted.mock.calls).toEqual([[undefined], [61]]);
  expect(page.props.play).toBe(false);
  expect(await player.current?.getCurrentTime()).toBe(61.5);
  become('unstarted');
  become('playing');
  expect(page.props.play).toBe(true);
  expect(states()).toEqual(['unstarted', 'playing', 'paused', 'playing']);
});

it.each([
  ['dQw4-9Wg_cQ', 'dQw4-9Wg_cQ'],
  ["a'});alert(1);({x:'", 'a'],
  [undefined, ''],
])('lets nothing but an id into the player’s page: %s', (videoId, id) => {
  render(<YoutubePlayer videoId={videoId as string} play height={200} onChangeState={vi.fn()} />);
  expect(page.props.videoId).toBe(id);
});

it('reports only errors after which the video will never play', () => {
  const onUnavailable = vi.fn();
  render(
    <YoutubePlayer videoId="a" play height={200} onChangeState={vi.fn()} onUnavailable={onUnavailable} />,
  );
  page.props.onError('HTML5_error');
  expect(onUnavailable).not.toHaveBeenCalled();
  for (const error of ['video_not_found', 'embed_not_allowed']) page.props.onError(error);
  expect(onUnavailable).toHaveBeenCalledTimes(2);
});

it('Back ends a video’s full screen, once, and doesn’t close the screen below', () => {
  const remove = vi.fn();
  const listen = vi.spyOn(BackHandler, 'addEventListener').mockReturnValue({ remove });
  open();
  const isAllowed = () => page.props.webViewProps.allowsFullscreenVideo;
  act(() => page.props.onFullScreenChange(true));
  const press = listen.mock.lastCall![1] as () => boolean;
  act(() => void expect(press()).toBe(true));
  expect([isAllowed(), remove.mock.calls.length]).toEqual([false, 1]);
  act(() => page.props.onFullScreenChange(false));
  expect(isAllowed()).toBe(true);
});

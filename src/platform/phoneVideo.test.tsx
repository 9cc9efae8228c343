import { act, render } from '@testing-library/react';
import { createRef } from 'react';
import { DeviceEventEmitter, NativeModules, Platform } from 'react-native';
import { beforeEach, expect, it, vi } from 'vitest';
import { startCallSound } from './callSound.ts';
import { Video, type VideoHandle } from './video.tsx';

const native = vi.hoisted(() => ({
  player: {} as any,
  source: { uri: '' },
  tell: {} as Record<string, (event: object) => void>,
}));
vi.mock('expo-video', () => ({
  useVideoPlayer: (source: typeof native.source) => {
    native.source = source;
    return native.player;
  },
  VideoView: () => null,
}));

/** Empty players that keep an iPhone's sound open */
const keepers = vi.hoisted(() => new Set<object>());
vi.mock('expo-audio', () => ({
  setAudioModeAsync: async () => {},
  createAudioPlayer: () => {
    const keeper = { play: () => keepers.add(keeper), release: () => keepers.delete(keeper) };
    return keeper;
  },
}));

const manager = vi.hoisted(() => ({ start: vi.fn(), stop: () => {} }));
vi.mock('react-native-incall-manager', () => ({ default: manager }));

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('ios');
  native.player = {
    status: 'readyToPlay',
    play: vi.fn(),
    pause: vi.fn(),
    addListener: (name: string, listener: () => void) => {
      native.tell[name] = listener;
      return { remove: () => {} };
    },
  };
});

it('reports no video as loaded that an iPhone couldn’t load', () => {
  const events: string[] = [];
  const note = (event: string) => () => void events.push(event);
  render(<Video source={{ uri: 'https://x.test/a.mp4' }} onLoad={note('load')} onError={note('error')} />);
  native.player.status = 'error';
  act(() => native.tell.statusChange({ status: 'error' }));
  act(() => native.tell.sourceLoad({ duration: Number.NaN, availableVideoTracks: [] }));
  expect(events).toEqual(['error']);
});

it.each([
  { title: 'once an iPhone’s video has arrived', arrival: 1000, wait: 1000 },
  { title: 'after a while if it never does', arrival: Number.POSITIVE_INFINITY, wait: 5000 },
])('reports the end of a jump $title', ({ arrival, wait }) => {
  let target = 0;
  const start = Date.now();
  Object.defineProperty(native.player, 'currentTime', {
    get: () => (Date.now() - start >= arrival ? target : 0),
    set: (position) => {
      target = position;
    },
  });
  const film = createRef<VideoHandle>();
  const onSeeked = vi.fn();
  render(<Video ref={film} source={{ uri: 'https://x.test/a.mp4' }} onSeeked={onSeeked} />);
  film.current?.seek(60);
  vi.advanceTimersByTime(wait - 1);
  expect(onSeeked).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  expect(onSeeked).toHaveBeenCalledOnce();
});

it('gives iPhones the address of a video and its picture in a form that they don’t encode again', () => {
  const show = () => (
    <Video source={{ uri: 'https://x.test/a%20b/[ü].mp4' }} poster="https://x.test/a%20b/ü.png" />
  );
  const { container, rerender } = render(show());
  const handedOn = native.source.uri;
  expect(handedOn).toBe('https://x.test/a%20b/%5B%C3%BC%5D.mp4');
  expect(container.innerHTML).toContain('https://x.test/a%20b/%C3%BC.png');
  // Another address would restart the video.
  rerender(show());
  expect(native.source.uri).toBe(handedOn);
});

it.each([
  ['rtsp://x', ''],
  ['https://x.test/a%20b/ü.mp4', 'https://x.test/a%20b/ü.mp4'],
  ['HTTPS://x.test/a.mp4', 'HTTPS://x.test/a.mp4'],
  ['/films/my film.mp4', 'file:///films/my%20film.mp4'],
])('keeps Android from addresses that would end the app: %s', (uri, handedOn) => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
  render(<Video source={{ uri }} />);
  expect(native.source.uri).toBe(handedOn);
});

it.each([
  { title: 'plays on', wait: 1001, mayPlay: true, pauses: 0 },
  { title: 'stays paused if the page doesn’t let it play', wait: 1001, mayPlay: false, pauses: 1 },
  { title: 'stays paused if it was paused a moment ago', wait: 100, mayPlay: true, pauses: 1 },
])('a video of Android that headphones have started $title', ({ wait, mayPlay, pauses }) => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
  render(<Video source={{ uri: 'https://x.test/a.mp4' }} isPaused onPlayRequest={() => mayPlay} />);
  native.player.pause.mockClear();
  vi.advanceTimersByTime(wait);
  act(() => native.tell.playingChange({ isPlaying: true }));
  expect(native.player.pause).toHaveBeenCalledTimes(pauses);
});

it('films of Android leave the sound to a call before it begins, and take it back afterwards', async () => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
  NativeModules.InCallManager = {};
  const films: { audioMixingMode: string }[] = [];
  const open = () => {
    native.player = { ...native.player };
    films.push(native.player);
    render(<Video source={{ uri: 'https://x.test/a.mp4' }} />);
  };
  const modes = () => films.map(({ audioMixingMode }) => audioMixingMode);
  open();
  manager.start.mockImplementation(() => expect(modes()).toEqual(['mixWithOthers']));
  const end = startCallSound(() => {});
  await vi.waitFor(() => expect(manager.start).toHaveReturned());
  open();
  expect(modes()).toEqual(['mixWithOthers', 'mixWithOthers']);
  end();
  expect(modes()).toEqual(['auto', 'auto']);
});

it('keeps an iPhone’s sound open from when a video is first heard until it goes', async () => {
  const source = { uri: 'https://x.test/a.mp4' };
  const { rerender, unmount } = render(<Video source={source} isMuted />);
  const counts: number[] = [];
  const count = async () => {
    await vi.dynamicImportSettled();
    counts.push(keepers.size);
  };
  await count();
  rerender(<Video source={source} />);
  await count();
  rerender(<Video source={source} isMuted />);
  await count();
  unmount();
  await count();
  expect(counts).toEqual([0, 1, 1, 0]);
});

it('pauses what is heard once headphones are pulled out', () => {
  const { rerender } = render(<Video source={{ uri: 'https://x.test/a.mp4' }} isMuted />);
  const pullOut = (playing: boolean) => {
    native.player.playing = playing;
    act(() => DeviceEventEmitter.emit('headphonesGone'));
  };
  pullOut(true);
  expect(native.player.pause).not.toHaveBeenCalled();
  rerender(<Video source={{ uri: 'https://x.test/a.mp4' }} />);
  // Android's player reports no change if it is paused while it loads.
  pullOut(false);
  expect(native.player.pause).not.toHaveBeenCalled();
  pullOut(true);
  expect(native.player.pause).toHaveBeenCalledOnce();
});

import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { createRef } from 'react';
import { beforeEach, expect, it, vi } from 'vitest';
import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { windowSize } from '../../core/device/windowSize';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { LogHelper } from '../../core/telemetry/LogHelper';
import type { SoundStatus } from '../../platform/audio';
import { files } from '../../platform/files';
import { takeTurn } from '../../platform/playTurns';
import type { VideoProps } from '../../platform/video';
import { PageInView } from '../../ui/useInView';
import { AdaptiveVideo } from './AdaptiveVideo';
import { AttachmentAudio } from './AttachmentAudio';
import { VideoView, type VideoViewHandle } from './VideoView';

const picture = vi.hoisted(() => ({ props: {} as VideoProps }));
vi.mock('../../platform/video', () => ({
  Video: (props: VideoProps) => {
    picture.props = props;
    return null;
  },
}));
const film = vi.hoisted(() => ({ createThumbnail: vi.fn() }));
vi.mock('../../platform/videoThumbnail', () => film);
const audio = vi.hoisted(() => ({ loadSound: vi.fn() }));
vi.mock('../../platform/audio', () => audio);
const copies = vi.hoisted(() => ({ download: vi.fn() }));
vi.mock('../../platform/downloads', () => copies);

const load = () => act(() => picture.props.onLoad?.({ duration: 20, width: 16, height: 9 }));
const STREAM = 'https://films.example/a.m3u8';

it('plays a stream in the chosen quality', async () => {
  vi.spyOn(AppHelper, 'getOnlineStatus').mockReturnValue(true);
  vi.spyOn(SimpleFileHelper, 'getAvailableAdaptiveStreams').mockResolvedValue([
    { label: '720p', value: 720, type: 'resolution' },
  ]);
  render(<VideoView url={STREAM} />);
  load();
  fireEvent.click(screen.getByRole('button', { name: 'Play video' }));
  expect(picture.props).toMatchObject({ isPaused: false, isMuted: false, height: null });
  fireEvent.click(screen.getByText('Auto'));
  fireEvent.click(await screen.findByText('720p'));
  expect(picture.props).toMatchObject({ isPaused: false, height: 720 });
});

it.each([
  { title: 'on iOS', isAndroid: false, isOnline: true, url: STREAM },
  { title: 'offline', isAndroid: true, isOnline: false, url: STREAM },
  { title: 'for a plain video', isAndroid: true, isOnline: true, url: 'https://films.example/a.mp4' },
])('offers no choice of quality $title', ({ isAndroid, isOnline, url }) => {
  vi.spyOn(PlatformHelper, 'isAndroid').mockReturnValue(isAndroid);
  vi.spyOn(AppHelper, 'getOnlineStatus').mockReturnValue(isOnline);
  render(<VideoView url={url} />);
  expect(screen.queryByText('Auto')).toBeNull();
});

it('lets a stopped autoplay video run on without sound, and reports its end once', () => {
  const player = createRef<VideoViewHandle>();
  const onEnd = vi.fn();
  render(<VideoView ref={player} url="/a.mp4" autoPlay hideControls disabled onEnd={onEnd} />);
  load();
  act(() => player.current?.stopPlaying());
  expect(picture.props).toMatchObject({ isPaused: false, isMuted: true });
  act(() => picture.props.onEnd?.());
  expect(onEnd.mock.calls).toEqual([[{ duration: 20 }]]);
  expect(picture.props.isPaused).toBe(true);
});

it('says when a video can’t be played, and tries again at a press', () => {
  const player = createRef<VideoViewHandle>();
  render(<VideoView ref={player} url="/a.mp4" />);
  load();
  fireEvent.click(screen.getByRole('button', { name: 'Play video' }));
  const log = vi.spyOn(LogHelper, 'logError').mockResolvedValue();
  act(() => {
    picture.props.onError?.({ message: '' });
    // Android reports the end of the video after its failure.
    picture.props.onPlayingChange?.(false);
    player.current?.stopPlaying();
  });
  expect(log.mock.calls).toMatchObject([[{ componentName: 'Video player' }]]);
  expect(screen.queryByRole('progressbar')).toBeNull();
  fireEvent.click(screen.getByText('Try again'));
  load();
  expect(screen.getByRole('button', { name: 'Play video' })).toBeTruthy();
});

it('on Android, a video on the device that is only looked at keeps no player', async () => {
  vi.spyOn(PlatformHelper, 'isAndroidApp').mockReturnValue(true);
  const onViewPress = vi.fn();
  picture.props = {} as VideoProps;
  film.createThumbnail.mockResolvedValue({ uri: 'https://x.test/first.png' });
  const { container } = render(<VideoView showOnlyView url="file:///chat/a.mp4" onViewPress={onViewPress} />);
  fireEvent.click(screen.getByRole('button', { name: 'Play video' }));
  expect(onViewPress).toHaveBeenCalledOnce();
  await waitFor(() => expect(container.innerHTML).toContain('first.png'));
  expect(picture.props).toEqual({});
});

it('calls `onPress` instead of playing when the owner wants that', () => {
  const onPress = vi.fn();
  render(<AdaptiveVideo videoUrl="/a.mp4" enableOnPressThumbnail onPress={onPress} />);
  load();
  fireEvent.click(screen.getByRole('button', { name: 'Play video' }));
  expect(onPress).toHaveBeenCalledOnce();
  expect(picture.props.isPaused).toBe(true);
});

it('plays a video that was started with its edge cut off, until it is out of sight', async () => {
  let top = -50;
  vi.spyOn(windowSize, 'height', 'get').mockReturnValue(800);
  vi.spyOn(windowSize, 'width', 'get').mockReturnValue(400);
  const place = vi
    .spyOn(HTMLElement.prototype, 'getBoundingClientRect')
    .mockImplementation(() => new DOMRect(0, top, 300, 200));
  // Wait for a second measurement: by then, the first one has taken effect.
  const moved = () => {
    place.mockClear();
    return waitFor(() => expect(place.mock.calls.length).toBeGreaterThan(1));
  };
  render(<AdaptiveVideo videoUrl="/a.mp4" enableOnPressThumbnail={false} />);
  load();
  await moved();
  fireEvent.click(screen.getByRole('button', { name: 'Play video' }));
  top = -150;
  await moved();
  expect(picture.props.isPaused).toBe(false);
  top = -200;
  await moved();
  expect(picture.props.isPaused).toBe(true);
  place.mockRestore();
});

let tell: (status: Partial<SoundStatus>) => void;
const sound = { play: vi.fn(), stop: vi.fn(), release: vi.fn(), subscribe: vi.fn() };
beforeEach(() => {
  for (const call of Object.values(sound)) call.mockReset();
  sound.subscribe.mockImplementation((listener) => {
    tell = listener;
  });
  audio.loadSound.mockReset().mockResolvedValue(sound);
});

const clip = (fileUrl: string, isInView = true) => (
  <PageInView value={isInView}>
    <AttachmentAudio attachment={{ fileUrl }} enableOnPressThumbnail={false} />
  </PageInView>
);

it('stops a sound when the user leaves its page, and plays it again at one tap', async () => {
  const { rerender } = render(clip('https://x.example/a.mp3'));
  fireEvent.click(screen.getByText('Play Audio'));
  await waitFor(() => expect(sound.play).toHaveBeenCalledOnce());
  rerender(clip('https://x.example/a.mp3', false));
  expect(sound.release).toHaveBeenCalledOnce();
  rerender(clip('https://x.example/a.mp3'));
  fireEvent.click(screen.getByText('Play Audio'));
  await waitFor(() => expect(sound.play).toHaveBeenCalledTimes(2));
});

it('a video stops for a sound, and the sound for what begins next', async () => {
  render(
    <>
      <VideoView url="/a.mp4" />
      {clip('https://x.example/a.mp3')}
    </>,
  );
  load();
  fireEvent.click(screen.getByRole('button', { name: 'Play video' }));
  await act(async () => {});
  expect(picture.props.isPaused).toBe(false);
  fireEvent.click(screen.getByText('Play Audio'));
  expect(picture.props.isPaused).toBe(true);
  await waitFor(() => expect(sound.play).toHaveBeenCalledOnce());
  act(() => void takeTurn());
  expect(sound.release).toHaveBeenCalledOnce();
  expect(screen.getByText('Play Audio')).toBeTruthy();
});

it.each(['hasEnded', 'hasFailed'] as const)('can play a sound again when it %s', async (status) => {
  render(clip('https://x.example/a.mp3'));
  fireEvent.click(screen.getByText('Play Audio'));
  await waitFor(() => expect(sound.play).toHaveBeenCalledOnce());
  act(() => tell({ [status]: true }));
  expect(screen.getByText('Play Audio')).toBeTruthy();
  expect(sound.release).toHaveBeenCalledOnce();
});

it('never plays a sound that was stopped while it was loading', async () => {
  let finish = (_: unknown) => {};
  audio.loadSound.mockReturnValue(new Promise((resolve) => (finish = resolve)));
  render(clip('https://x.example/a.mp3'));
  fireEvent.click(screen.getByText('Play Audio'));
  await waitFor(() => expect(audio.loadSound).toHaveBeenCalled());
  fireEvent.click(screen.getByText('Stop'));
  await act(async () => finish(sound));
  expect(sound.play).not.toHaveBeenCalled();
  expect(sound.release).toHaveBeenCalledOnce();
});

it.each([
  { status: 200, isPlayed: true },
  { status: 404, isPlayed: false },
])('iOS plays a downloaded copy of an AAC sound (status $status)', async ({ status, isPlayed }) => {
  vi.spyOn(PlatformHelper, 'isiOS').mockReturnValue(true);
  copies.download.mockResolvedValue({ ok: isPlayed, status });
  render(clip('https://x.example/a.AAC?v=1'));
  fireEvent.click(screen.getByText('Play Audio'));
  if (isPlayed) {
    await waitFor(() => expect(sound.play).toHaveBeenCalled());
    expect(audio.loadSound.mock.calls[0][0]).toMatch(/attachment_audio_\d+\.aac$/);
  } else await screen.findByText('This audio can’t be played.');
});

it.each([
  { title: 'fetched', url: 'https://x.example/a.aac', isLocalFile: false },
  { title: 'kept on the phone', url: '/notes/a.aac', isLocalFile: true },
])('iOS plays a voice note that a browser has recorded as MP4: $title', async ({ url, isLocalFile }) => {
  vi.spyOn(PlatformHelper, 'isiOS').mockReturnValue(true);
  const note = '\0\0\0\x20ftypisom';
  await files.writeText('/notes/a.aac', note);
  copies.download.mockImplementation(async ({ path }) => {
    await files.writeText(path, note);
    return { ok: true, status: 200 };
  });
  render(
    <AttachmentAudio
      attachment={{ fileUrl: url }}
      isLocalFile={isLocalFile}
      enableOnPressThumbnail={false}
    />,
  );
  fireEvent.click(screen.getByText('Play Audio'));
  await waitFor(() => expect(sound.play).toHaveBeenCalled());
  const played = audio.loadSound.mock.lastCall?.[0];
  expect(played).toMatch(/\.m4a$/);
  expect(await files.readText(played)).toBe(note);
  expect(await files.exists('/notes/a.aac')).toBe(true);
});

it('says at once that a sound without an address can’t be played', () => {
  render(clip(''));
  fireEvent.click(screen.getByText('This audio can’t be played.'));
  expect(audio.loadSound).not.toHaveBeenCalled();
});

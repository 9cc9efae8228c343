import { act, fireEvent, render, screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { SoundStatus } from '../platform/audio';
import { deviceInfo } from '../platform/device';
import { takeTurn } from '../platform/playTurns';
import type { RecordingOptions } from '../platform/recorder';
import { AudioRecordView } from './AudioRecordView';
import { AudioView, getAudioTimeString } from './AudioView';

const audio = vi.hoisted(() => ({ loadSound: vi.fn() }));
vi.mock('../platform/audio', () => audio);
const recorder = vi.hoisted(() => ({ startRecording: vi.fn() }));
vi.mock('../platform/recorder', () => recorder);
const showFailure = vi.hoisted(() => vi.fn());
vi.mock('../core/showFailure', () => ({ showFailure }));

let tell: (status: Partial<SoundStatus>) => void;
const sound = { duration: 65, position: 0, play: vi.fn(), pause: vi.fn(), stop: vi.fn(), release: vi.fn() };
const view = vi.hoisted(() => ({ isInView: true }));
vi.mock('../ui/useInView', () => ({ useInView: () => view.isInView }));
const stop = vi.fn();
/** Like an iPhone's microphone while a phone call rings. */
let isTaken = false;
const startRecording = async ({ onProgress }: RecordingOptions) => {
  let position = 0;
  const timer = setInterval(() => {
    if (!isTaken) position += 250;
    onProgress?.(position);
  }, 250);
  return {
    stop: () => {
      clearInterval(timer);
      return stop();
    },
  };
};
beforeEach(() => {
  isTaken = false;
  vi.clearAllMocks();
  const subscribe = (listener: typeof tell) => {
    tell = listener;
  };
  audio.loadSound.mockResolvedValue({ ...sound, subscribe, seek: vi.fn(async () => undefined) });
  recorder.startRecording.mockImplementation(startRecording);
  stop.mockResolvedValue('/documents/note.aac');
});
afterEach(() => {
  vi.useRealTimers();
  deviceInfo.isBrowser = true;
});

it.each([
  [9.9, '00:09'],
  [65, '01:05'],
  [3725, '01:02:05'],
])('%d seconds are %s', (seconds, text) => {
  expect(getAudioTimeString(seconds)).toBe(text);
});

it('a sound plays, stops for another one, and rewinds at its end', async () => {
  const onPlay = vi.fn();
  const { rerender, unmount } = render(<AudioView url="/note.aac" onPlay={onPlay} />);
  fireEvent.click(await screen.findByRole('button', { name: 'Play audio' }));
  expect([onPlay.mock.calls.length, sound.play.mock.calls.length]).toEqual([1, 1]);
  fireEvent.keyDown(screen.getByRole('slider'), { key: 'ArrowRight' });
  expect(screen.getByText('00:03')).toBeTruthy();

  rerender(<AudioView url="/note.aac" pauseAudio onPlay={onPlay} />);
  expect(sound.stop).toHaveBeenCalledOnce();
  expect(screen.getByText('00:00')).toBeTruthy();

  rerender(<AudioView url="/note.aac" onPlay={onPlay} />);
  fireEvent.click(screen.getByRole('button', { name: 'Play audio' }));
  act(() => tell({ isPlaying: false, hasEnded: true }));
  expect(screen.getByRole('button', { name: 'Play audio' })).toBeTruthy();
  unmount();
  expect(sound.release).toHaveBeenCalledOnce();
});

it('stops for what begins next, but keeps its place if the user has paused it', async () => {
  const { rerender } = render(<AudioView url="/note.aac" />);
  fireEvent.click(await screen.findByRole('button', { name: 'Play audio' }));
  act(() => void takeTurn());
  expect(sound.stop).toHaveBeenCalledOnce();
  fireEvent.click(screen.getByRole('button', { name: 'Play audio' }));
  fireEvent.keyDown(screen.getByRole('slider'), { key: 'ArrowRight' });
  fireEvent.click(screen.getByRole('button', { name: 'Pause' }));
  act(() => void takeTurn());
  expect(screen.getByText('00:03')).toBeTruthy();
  // Another sound of the chat is playing.
  rerender(<AudioView url="/note.aac" pauseAudio />);
  expect(screen.getByText('00:03')).toBeTruthy();
});

it('shows whether a sound plays that the system has paused and resumed', async () => {
  render(<AudioView url="/note.aac" />);
  fireEvent.click(await screen.findByRole('button', { name: 'Play audio' }));
  act(() => tell({ isPlaying: true }));
  act(() => tell({ isPlaying: false }));
  expect(screen.getByRole('button', { name: 'Play audio' })).toBeTruthy();
  act(() => tell({ isPlaying: true }));
  fireEvent.click(screen.getByRole('button', { name: 'Pause' }));
  expect(sound.pause).toHaveBeenCalledOnce();
});

it('never seeks in a sound that would start again from the beginning', async () => {
  const seek = vi.fn();
  audio.loadSound.mockResolvedValue({ ...sound, isUnseekable: true, subscribe: vi.fn(), seek });
  render(<AudioView url="/note.aac" />);
  fireEvent.keyDown(await screen.findByRole('slider'), { key: 'ArrowRight' });
  expect(seek).not.toHaveBeenCalled();
  expect(screen.getByText('00:00')).toBeTruthy();
});

it('on Android, a sound holds a player only from its start until another one plays', async () => {
  deviceInfo.isBrowser = false;
  const seek = vi.fn(async () => undefined);
  audio.loadSound.mockResolvedValue({
    ...sound,
    subscribe: (listener: typeof tell) => (tell = listener),
    seek,
  });
  const held = () => audio.loadSound.mock.calls.length - sound.release.mock.calls.length;
  const one = render(<AudioView url="/note.aac" />);
  const view = within(one.container);
  expect(await view.findByText('01:05')).toBeTruthy();
  expect(held()).toBe(0);

  fireEvent.keyDown(view.getByRole('slider'), { key: 'ArrowRight' });
  fireEvent.click(view.getByRole('button', { name: 'Play audio' }));
  await waitFor(() => expect(sound.play).toHaveBeenCalledOnce());
  expect(seek.mock.calls).toEqual([[expect.closeTo(3.25)]]);
  act(() => tell({ isPlaying: true }));
  expect(held()).toBe(1);

  const other = within(render(<AudioView url="/other.aac" />).container);
  fireEvent.click(await other.findByRole('button', { name: 'Play audio' }));
  await waitFor(() => expect(sound.play).toHaveBeenCalledTimes(2));
  expect(held()).toBe(1);
  expect(view.getByText('00:00')).toBeTruthy();

  audio.loadSound.mockRejectedValueOnce(new Error('gone'));
  fireEvent.click(view.getByRole('button', { name: 'Play audio' }));
  expect(await view.findByText('Try again')).toBeTruthy();
});

it.each([
  ['frees its player', false, 0, [[20]]],
  ['keeps its player, if a new one would start from the beginning', true, 1, []],
])('on Android, a sound paused halfway %s when another one plays', async (...row) => {
  const [, isUnseekable, players, seeks] = row;
  deviceInfo.isBrowser = false;
  const seek = vi.fn(async () => undefined);
  const subscribe = vi.fn();
  audio.loadSound.mockResolvedValue({ ...sound, position: 20, isUnseekable, subscribe, seek });
  const { rerender } = render(<AudioView url="/note.aac" />);
  fireEvent.click(await screen.findByRole('button', { name: 'Play audio' }));
  await screen.findByText('00:20');
  fireEvent.click(screen.getByRole('button', { name: 'Pause' }));

  rerender(<AudioView url="/note.aac" pauseAudio />);
  expect(audio.loadSound.mock.calls.length - sound.release.mock.calls.length).toBe(players);
  rerender(<AudioView url="/note.aac" />);
  expect(screen.getByText('00:20')).toBeTruthy();
  fireEvent.click(screen.getByRole('button', { name: 'Play audio' }));
  await waitFor(() => expect(sound.play).toHaveBeenCalledTimes(2));
  expect(seek.mock.calls).toEqual(seeks);
});

it('says that a sound cannot be played, and can try again', async () => {
  audio.loadSound.mockRejectedValueOnce(new Error('gone'));
  render(<AudioView url="https://x.example/a.mp3" />);
  fireEvent.click(await screen.findByText('Try again'));
  expect(await screen.findByText('01:05')).toBeTruthy();
  // The connection is lost while it plays.
  fireEvent.click(screen.getByRole('button', { name: 'Play audio' }));
  act(() => tell({ isPlaying: true, hasFailed: true }));
  act(() => tell({ isPlaying: false }));
  const other = render(<AudioView url="/note.aac" />);
  fireEvent.click(await screen.findByRole('button', { name: 'Play audio' }));
  other.unmount();
  fireEvent.click(screen.getByText('Try again'));
  expect(await screen.findByText('01:05')).toBeTruthy();
  render(<AudioView url="" />);
  expect(screen.getByText('This audio can’t be played.')).toBeTruthy();
});

const pass = (seconds: number) => act(() => vi.advanceTimersByTime(seconds * 1000));
const record = async () => {
  const stopRecording = vi.fn();
  vi.useFakeTimers();
  const element = () => <AudioRecordView isRecording stopRecording={stopRecording} />;
  const { rerender, unmount } = render(element());
  await act(async () => undefined);
  return { stopRecording, unmount, look: () => rerender(element()) };
};

it('sends a voice note by itself once its time is up, without that of a phone call', async () => {
  const { stopRecording } = await record();
  expect(screen.getByText('00:30')).toBeTruthy();
  for (let second = 0; second < 29; second++) pass(1);
  isTaken = true;
  pass(20);
  isTaken = false;
  expect(screen.getByText('00:01')).toBeTruthy();
  expect(stopRecording).not.toHaveBeenCalled();
  pass(1);
  await act(async () => undefined);
  expect(stopRecording.mock.calls).toEqual([['/documents/note.aac', true]]);
});

it('reports a cancelled voice note as unwanted, and nothing when the recorder is removed', async () => {
  const { stopRecording, unmount } = await record();
  fireEvent.click(screen.getByRole('button', { name: 'Cancel' }));
  await act(async () => undefined);
  expect(stopRecording.mock.calls).toEqual([['/documents/note.aac', false]]);
  unmount();

  const other = await record();
  other.unmount();
  vi.useRealTimers();
  await waitFor(() => expect(stop).toHaveBeenCalledTimes(2));
  expect(other.stopRecording).not.toHaveBeenCalled();
});

it('stops recording when another screen covers it, and keeps the voice note until it is sent', async () => {
  const { stopRecording, look } = await record();
  pass(1);
  view.isInView = false;
  look();
  await act(async () => undefined);
  expect(stop).toHaveBeenCalledOnce();
  for (let second = 0; second < 40; second++) pass(1);
  view.isInView = true;
  look();
  expect(screen.getByText('00:29')).toBeTruthy();
  expect(stopRecording).not.toHaveBeenCalled();
  fireEvent.click(screen.getByRole('button', { name: 'Send' }));
  await act(async () => undefined);
  expect(stopRecording.mock.calls).toEqual([['/documents/note.aac', true]]);
  expect(stop).toHaveBeenCalledOnce();
});

it('says that it could not record, and sends nothing', async () => {
  recorder.startRecording.mockRejectedValue(new Error('no microphone'));
  const { stopRecording } = await record();
  expect(showFailure).toHaveBeenCalledOnce();
  expect(stopRecording.mock.calls).toEqual([[expect.any(String), false]]);
});

import { act, fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { beforeEach, expect, it, vi } from 'vitest';
import { ArtifactModule } from '../../../models/module/ArtifactModule';
import type { SoundStatus } from '../../../platform/audio';
import { takeTurn } from '../../../platform/playTurns';
import { ArtifactAudioPlayer, type ArtifactAudioPlayerHandle } from './ArtifactAudioPlayer';

const loadSound = vi.hoisted(() => vi.fn());
vi.mock('../../../platform/audio', () => ({ loadSound }));

/** A sound that continues only when a test calls `become`. */
function fakeSound(duration: number) {
  const status: SoundStatus = { isPlaying: false, position: 0, duration, hasEnded: false, hasFailed: false };
  const listeners = new Set<(status: SoundStatus) => void>();
  const become = (part: Partial<SoundStatus>) => {
    Object.assign(status, part);
    for (const tell of listeners) tell({ ...status });
  };
  return {
    duration,
    status,
    get isPlaying() {
      return status.isPlaying;
    },
    /** Tells what the sound did a moment ago. */
    tellLate: (part: Partial<SoundStatus>) =>
      act(() => {
        for (const tell of listeners) tell({ ...status, ...part });
      }),
    become: (part: Partial<SoundStatus>) => act(() => become(part)),
    play: () => become({ isPlaying: true }),
    pause: () => become({ isPlaying: false }),
    stop: () => become({ isPlaying: false, position: 0 }),
    seek: async (position: number) => become({ position }),
    setRate: vi.fn(),
    setVolume: vi.fn(),
    showOnLockScreen: vi.fn(),
    release: vi.fn(),
    subscribe: (listener: (status: SoundStatus) => void) => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
}

const none = { x: 0, y: 0, width: 0, height: 0, top: 0, right: 0, bottom: 0, left: 0 };

function show(estimatedDurationInSecs?: number) {
  const player = createRef<ArtifactAudioPlayerHandle>();
  const onChangeState = vi.fn();
  const artifact = new ArtifactModule({
    type: 'podcast',
    url: 'https://a.test/a.mp3',
    estimatedDurationInSecs,
    ...{ source: 'windweekly', sourceDisplayName: 'Wind Weekly' },
  });
  const view = render(
    <SafeAreaProvider initialMetrics={{ frame: none, insets: none }}>
      <ArtifactAudioPlayer ref={player} artifact={artifact} onChangeState={onChangeState} />
    </SafeAreaProvider>,
  );
  return { ...view, player, states: () => onChangeState.mock.calls.flat() };
}
const press = (id: string) => fireEvent.click(screen.getByTestId(id));

beforeEach(() => loadSound.mockReset());

it.each([
  { estimate: 601, duration: 601, text: '10:01', last: 590 },
  { estimate: 601, duration: 40, text: '00:40', last: 30 },
  { estimate: 40, duration: 601, text: '10:01', last: 590 },
  { estimate: undefined, duration: 3725, text: '01:02:05', last: 3700 },
])('plays until $text', async ({ estimate, duration, text, last }) => {
  const sound = fakeSound(duration);
  loadSound.mockResolvedValue(sound);
  const { states } = show(estimate);
  expect(await screen.findByText(`00:00 / ${text}`)).toBeTruthy();
  press('podcast-play');
  expect(sound.showOnLockScreen.mock.lastCall).toMatchObject([{ artist: 'Wind Weekly' }]);
  sound.become({ position: last });
  expect(sound.status.isPlaying).toBe(true);
  press('podcast-forward');
  expect(sound.status).toMatchObject({ isPlaying: false, position: 0 });
  expect(states()).toEqual(['playing', 'paused']);
});

it('goes on and skips past the estimate when the sound doesn’t report its duration', async () => {
  const sound = fakeSound(0);
  loadSound.mockResolvedValue(sound);
  show(40);
  await screen.findByText('00:00 / 00:40');
  press('podcast-play');
  sound.become({ position: 50 });
  press('podcast-forward');
  expect(sound.status).toMatchObject({ isPlaying: true, position: 80 });
  screen.getByText('01:20 / 01:20');
  sound.become({ position: 5 });
  press('podcast-back');
  expect(sound.status.position).toBe(0);
});

it('reports every start and stop, whatever caused it, and releases the sound at the end', async () => {
  const sound = fakeSound(100);
  loadSound.mockResolvedValue(sound);
  const { player, states, unmount } = show(100);
  await screen.findByTestId('podcast-play');
  // On a busy machine, the player appears before it listens to the sound.
  await act(async () => {});
  expect(player.current!.pausePlayback()).toBe(false);
  sound.become({ isPlaying: true });
  act(() => expect(player.current!.pausePlayback()).toBe(true));
  act(() => player.current!.resumePlayback());
  unmount();
  expect(states()).toEqual(['playing', 'paused', 'playing', 'paused']);
  expect(sound.release).toHaveBeenCalledTimes(1);
});

it('stops when another podcast starts', async () => {
  const [first, second] = [fakeSound(100), fakeSound(100)];
  loadSound.mockResolvedValueOnce(first).mockResolvedValueOnce(second);
  const below = show(100);
  await screen.findByTestId('podcast-play');
  act(() => below.player.current!.resumePlayback());
  const above = show(100);
  await act(async () => {});
  act(() => above.player.current!.resumePlayback());
  expect([first.status.isPlaying, second.status.isPlaying]).toEqual([false, true]);
});

it('goes on after a pause for the network, unless something else has begun meanwhile', async () => {
  const sound = fakeSound(100);
  const pause = vi.spyOn(sound, 'pause');
  loadSound.mockResolvedValue(sound);
  show(100);
  await screen.findByTestId('podcast-play');
  await act(async () => {});
  press('podcast-play');
  sound.become({ isPlaying: false });
  sound.become({ isPlaying: true });
  expect(pause).not.toHaveBeenCalled();
  sound.become({ isPlaying: false });
  act(() => void takeTurn());
  expect(pause).toHaveBeenCalledOnce();
});

it('stops nothing that begins next when a phone says late that the podcast was playing', async () => {
  const sound = fakeSound(100);
  loadSound.mockResolvedValue(sound);
  const { states } = show(100);
  await screen.findByTestId('podcast-play');
  await act(async () => {});
  press('podcast-play');
  const stopFilm = vi.fn();
  act(() => void takeTurn(stopFilm));
  sound.tellLate({ isPlaying: true });
  expect(stopFilm).not.toHaveBeenCalled();
  // The lock screen starts it again.
  sound.become({ isPlaying: true });
  expect(stopFilm).toHaveBeenCalledOnce();
  expect(states()).toEqual(['playing', 'paused', 'playing']);
});

it('says that a podcast can’t be played, and offers a retry that goes on where the sound was lost', async () => {
  const sound = fakeSound(100);
  loadSound.mockRejectedValueOnce(new Error('gone')).mockResolvedValue(sound);
  show(100);
  fireEvent.click(await screen.findByTestId('podcast-retry'));
  expect(await screen.findByTestId('podcast-play')).toBeTruthy();
  // The connection is lost, and the system reports the end of the sound after that.
  sound.become({ isPlaying: true, position: 40 });
  sound.become({ hasFailed: true, position: 0 });
  sound.become({ hasFailed: false, hasEnded: true, position: 100 });
  loadSound.mockRejectedValueOnce(new Error('still offline'));
  press('podcast-retry');
  fireEvent.click(await screen.findByTestId('podcast-retry'));
  expect(await screen.findByText('00:40 / 01:40')).toBeTruthy();
  expect(sound.status.position).toBe(40);
});

import { Platform } from 'react-native';
import { expect, it, vi } from 'vitest';
import { loadSound, type NowPlaying } from './audio';

const module = vi.hoisted(() => ({ createAudioPlayer: vi.fn(), setAudioModeAsync: vi.fn() }));
vi.mock('expo-audio', () => module);

/** A player like those on phones: once released, it throws at every call. */
function phonePlayer() {
  const state = { isReleased: false, picture: '' };
  const ask = <Answer>(answer: Answer) => {
    if (state.isReleased) throw new Error('The player was released');
    return answer;
  };
  module.createAudioPlayer.mockReturnValue({
    isLoaded: true,
    get duration() {
      return ask(20);
    },
    addListener: () => ({ remove: () => ask(undefined) }),
    pause: () => ask(undefined),
    seekTo: async () => ask(undefined),
    setPlaybackRate: () => ask(undefined),
    release: () => {
      state.isReleased = true;
    },
    // Android reads the address of the picture, and throws if it isn't one.
    setActiveForLockScreen: (_isOn: boolean, { artworkUrl }: NowPlaying) => {
      if (artworkUrl !== undefined && new URL(artworkUrl)) state.picture = artworkUrl;
    },
  });
  return state;
}

it('removes all listeners when it is released, and ignores later calls', async () => {
  const player = phonePlayer();
  const sound = await loadSound('https://x.test/podcast.mp3');
  const stopListening = sound.subscribe(vi.fn());
  sound.release();
  expect(player.isReleased).toBe(true);
  stopListening();
  sound.setRate(2);
  sound.stop();
  await sound.seek(3);
  expect(sound.duration).toBe(0);
});

it.each([
  { artworkUrl: 'https://x.test/a.png', picture: 'https://x.test/a.png' },
  { artworkUrl: 'pictures/a.png', picture: '' },
  { artworkUrl: '', picture: '' },
])('shows a podcast on the lock screen, with the picture “$artworkUrl” if it has one', async (podcast) => {
  const player = phonePlayer();
  const sound = await loadSound('https://x.test/podcast.mp3');
  sound.showOnLockScreen({ title: 'Podcast', artworkUrl: podcast.artworkUrl });
  expect(player.picture).toBe(podcast.picture);
});

it.each([
  { system: 'ios', handedOn: 'https://x.test/a%20b/%C3%BC' },
  { system: 'web', handedOn: 'https://x.test/a%20b/ü' },
])(
  'hands on the addresses of a sound and its picture as $system reads them',
  async ({ system, handedOn }) => {
    vi.spyOn(Platform, 'OS', 'get').mockReturnValue(system as 'ios');
    const player = phonePlayer();
    const sound = await loadSound('https://x.test/a%20b/ü.mp3');
    expect(module.createAudioPlayer.mock.lastCall?.[0].uri).toBe(`${handedOn}.mp3`);
    sound.showOnLockScreen({ artworkUrl: 'https://x.test/a%20b/ü.png' });
    expect(player.picture).toBe(`${handedOn}.png`);
  },
);

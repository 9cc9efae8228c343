import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { backgroundPlayers, beginCallMode } from './audioMode';
import { download } from './downloads.ts';
import { toPath } from './filePaths';
import { files } from './files';

const FILM = '0123456789';

/**
 * A phone and its server. Each try takes the next of `tries`: what the server sends, and how that ends; a slow one
 * stops half-way until the download is paused or cancelled.
 */
const phone = vi.hoisted(() => ({
  os: 'android',
  tries: [] as { sends: (from: number) => string; ends?: string; isSlow?: boolean }[],
  asked: [] as number[],
  address: '',
  state: 'active',
  listeners: new Set<(state: string) => void>(),
}));
const turnTo = async (state: string) => {
  phone.state = state;
  for (const listener of phone.listeners) listener(state);
  await vi.advanceTimersByTimeAsync(100);
};
vi.mock('react-native', () => ({
  AppState: {
    get currentState() {
      return phone.state;
    },
    addEventListener: (_: string, listener: (state: string) => void) => {
      phone.listeners.add(listener);
      return { remove: () => phone.listeners.delete(listener) };
    },
  },
  Platform: {
    get OS() {
      return phone.os;
    },
  },
}));
vi.mock('expo-audio', () => ({
  createAudioPlayer: () => ({ play: () => {}, release: () => {} }),
  setAudioModeAsync: async () => {},
}));
vi.mock('expo-file-system/legacy', () => ({
  FileSystemSessionType: {},
  createDownloadResumable: (address: string, uri: string, __: object, tell: (progress: object) => void) => {
    phone.address = address;
    const path = toPath(uri);
    let isCancelled = false;
    let from = 0;
    let stop = () => {};
    const run = async () => {
      phone.asked.push(from);
      const next = phone.tries.shift() ?? { sends: () => '', ends: 'No connection' };
      const { sends, ends, isSlow = false } = next;
      const sent = sends(from);
      if (sent) {
        const before = from > 0 ? await files.readText(path) : '';
        const arriving = ends || isSlow ? sent.slice(0, 4) : sent;
        await files.writeText(path, before + arriving);
        tell({
          totalBytesWritten: from + arriving.length,
          totalBytesExpectedToWrite: from + sent.length,
        });
      }
      if (isSlow) {
        await new Promise<void>((resolve) => {
          stop = resolve;
        });
        return null;
      }
      if (isCancelled) return null;
      if (ends) throw new Error(ends);
      return { status: from > 0 ? 206 : 200, headers: {} };
    };
    return {
      downloadAsync: run,
      resumeAsync: run,
      cancelAsync: async () => {
        isCancelled = true;
        stop();
      },
      pauseAsync: async () => {
        stop();
        from = (await files.info(path)).size;
        return { resumeData: String(from) };
      },
    };
  },
}));

const path = '/documents/film.mp4';
const fetchFilm = () => download({ url: 'https://cdn.test/film.mp4', path });
const rest = (from: number) => FILM.slice(from);
const broken = { sends: rest, ends: 'unexpected end of stream' };
const slow = { sends: rest, isSlow: true };

beforeEach(() => {
  vi.useFakeTimers();
  Object.assign(phone, { os: 'android', tries: [], asked: [], state: 'active' });
});
afterEach(async () => {
  vi.useRealTimers();
  await files.delete(path);
});

it.each([
  [
    'goes on where it stopped',
    [broken, { sends: () => '', ends: 'No connection' }, broken, { sends: rest }],
    FILM,
    [0, 4, 4, 8],
  ],
  [
    'begins anew if the server sends the whole video again',
    [broken, { sends: () => FILM }, { sends: rest }],
    FILM,
    [0, 4, 0],
  ],
  [
    'begins anew if the video has changed',
    [broken, { sends: () => 'new' }, { sends: () => 'all new' }],
    'all new',
    [0, 4, 0],
  ],
])('a video that breaks off on Android %s', async (_, tries, content, asked) => {
  phone.tries = tries;
  const fetched = fetchFilm();
  await vi.advanceTimersByTimeAsync(10_000);
  expect((await fetched).ok).toBe(true);
  expect(await files.readText(path)).toBe(content);
  expect(phone.asked).toEqual(asked);
});

it.each([
  ['after a minute without a connection', 'android', [broken], 61],
  ['at once when nothing has arrived', 'android', [], 0],
  ['at once when the phone is full', 'android', [{ ...broken, ends: 'ENOSPC (No space left on device)' }], 0],
  ['at once on iPhones, which keep nothing', 'ios', [broken], 0],
])('gives up %s', async (_, os, tries, seconds) => {
  Object.assign(phone, { os, tries });
  const failed = vi.fn();
  fetchFilm().catch(failed);
  await vi.advanceTimersByTimeAsync(Math.max(seconds - 5, 0) * 1000);
  expect(failed).toHaveBeenCalledTimes(seconds > 0 ? 0 : 1);
  await vi.advanceTimersByTimeAsync(10_000);
  expect(failed).toHaveBeenCalledTimes(1);
  expect(await files.exists(`${path}.part`)).toBe(false);
});

it('pauses on iPhones while people look at another app', async () => {
  Object.assign(phone, { os: 'ios', tries: [slow, slow, { sends: rest }] });
  const fetched = fetchFilm();
  await vi.advanceTimersByTimeAsync(100);
  for (const asked of [[0], [0, 4]]) {
    await turnTo('background');
    expect(phone.asked).toEqual(asked);
    await turnTo('active');
  }
  expect((await fetched).ok).toBe(true);
  expect(phone.asked).toEqual([0, 4, 8]);
  expect(await files.readText(path)).toBe(FILM);
  expect(phone.listeners.size).toBe(0);
});

it('can be cancelled while it is paused on an iPhone', async () => {
  Object.assign(phone, { os: 'ios', tries: [slow] });
  const cancelling = new AbortController();
  const failed = vi.fn();
  download({ url: 'https://cdn.test/film.mp4', path, signal: cancelling.signal }).catch(failed);
  await vi.advanceTimersByTimeAsync(100);
  await turnTo('background');
  expect(failed).not.toHaveBeenCalled();
  cancelling.abort();
  await turnTo('active');
  expect(failed.mock.lastCall).toMatchObject([{ name: 'AbortError' }]);
  expect(phone.asked).toEqual([0]);
});

it.each([
  {
    what: 'a podcast plays',
    begin: async () => {
      const podcast = { playing: true };
      backgroundPlayers.add(podcast);
      return () => {
        podcast.playing = false;
      };
    },
  },
  { what: 'a live class goes on', begin: beginCallMode },
])('goes on in the background of an iPhone while $what there, and pauses at its end', async ({ begin }) => {
  Object.assign(phone, { os: 'ios', tries: [{ sends: rest }, slow, { sends: rest }] });
  const end = await begin();
  await turnTo('background');
  // One file after the other, as when a module is downloaded
  await fetchFilm();
  const fetched = fetchFilm();
  await vi.advanceTimersByTimeAsync(5000);
  await turnTo('active');
  await turnTo('background');
  expect(phone.asked).toEqual([0, 0]);
  end();
  await vi.advanceTimersByTimeAsync(1000);
  await turnTo('active');
  expect(phone.asked).toEqual([0, 0, 4]);
  expect((await fetched).ok).toBe(true);
  backgroundPlayers.clear();
});

it('asks the host that the app has read, not the one that an iPhone would', async () => {
  phone.tries = [{ sends: rest }];
  await download({ url: 'https://cdn.test\\@thief.test/film.mp4', path });
  expect(phone.address).toBe('https://cdn.test/@thief.test/film.mp4');
});

it('two downloads of one video at a time leave it whole', async () => {
  phone.tries = [broken, broken, { sends: rest }, { sends: rest }];
  const both = Promise.all([fetchFilm(), fetchFilm()]);
  await vi.advanceTimersByTimeAsync(100);
  // Chats treat a file with any other ending as complete.
  expect(await files.list('/documents')).toEqual(['film.mp4.part', 'film.mp4.part.part']);
  await vi.advanceTimersByTimeAsync(5000);
  expect(await both).toMatchObject([{ ok: true }, { ok: true }]);
  expect(await files.readText(path)).toBe(FILM);
});

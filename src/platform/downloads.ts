import {
  createDownloadResumable,
  type DownloadResumable,
  type FileSystemDownloadResult,
  FileSystemSessionType,
} from 'expo-file-system/legacy';
import { Platform } from 'react-native';
import { abortError } from './abortError';
import { appState } from './appState';
import { playsInBackground } from './audioMode';
import { folderOf, toFileUri, toPath } from './filePaths';
import { files } from './files';
import { isDiskFull } from './isDiskFull';
import { normalizeUrl } from './normalizeUrl';

export interface DownloadRequest {
  url: string;
  /** Where the file goes; missing folders are made, a file already there is replaced once the new one is complete. */
  path: string;
  headers?: Record<string, string>;
  /** `total` is -1 while the server does not send it. */
  onProgress?: (written: number, total: number) => void;
  signal?: AbortSignal;
}

export interface DownloadResult {
  /** True for a 2xx status: only then is there a file. */
  ok: boolean;
  status: number;
  path: string | null;
  headers: Record<string, string>;
}

type Fetched = FileSystemDownloadResult | undefined;

/** For how many milliseconds an interrupted download is tried again, and the pause before each try. */
const PATIENCE = 60_000;
const PAUSE = 2000;
const SILENCE_CHECK = 1000;

const pause = (signal?: AbortSignal) =>
  new Promise<void>((resolve) => {
    setTimeout(resolve, PAUSE);
    signal?.addEventListener('abort', () => resolve());
  });

/**
 * Pauses the download while the app is in the background. iPhones soon stop it there, and keep nothing of a
 * download that fails, but everything of one that was paused.
 */
async function fetchInFront(task: DownloadResumable, signal?: AbortSignal): Promise<Fetched> {
  let paused: Promise<unknown> | undefined;
  let check: ReturnType<typeof setTimeout> | undefined;
  const pauseIfAway = () => {
    clearTimeout(check);
    if (appState.current() !== 'background') return;
    if (playsInBackground()) {
      // Check again later: the sound may end before the download does.
      check = setTimeout(pauseIfAway, SILENCE_CHECK);
      return;
    }
    // iPhones refuse this while a download is only beginning, and after its end.
    paused ??= task.pauseAsync().catch(() => {
      paused = undefined;
    });
  };
  const stopWatching = appState.subscribe(pauseIfAway);
  // A module's next video may begin to download in the background.
  if (playsInBackground()) pauseIfAway();
  /** A paused download resolves with nothing, as a cancelled one does. */
  const goOn = async (result: Fetched): Promise<Fetched> => {
    if (result || !paused || signal?.aborted) return result;
    await paused;
    if (appState.current() !== 'active' && !signal?.aborted) {
      await new Promise<void>((resolve) => {
        appState.onReturn(resolve);
        signal?.addEventListener('abort', () => resolve());
      });
    }
    paused = undefined;
    return signal?.aborted ? undefined : goOn(await task.resumeAsync());
  };
  try {
    return await goOn(await task.downloadAsync());
  } finally {
    clearTimeout(check);
    stopWatching();
  }
}

/** Resolves with nothing when it is cancelled. With `canGoOn`, continues where the last connection broke. */
async function fetchTo(partial: string, request: DownloadRequest, canGoOn: boolean): Promise<Fetched> {
  const { url, headers, onProgress, signal } = request;
  let total = -1;
  let arrived = 0;
  let brokenAt = 0;
  const task = createDownloadResumable(
    normalizeUrl(url),
    toFileUri(partial),
    // Without a connection, an iPhone's background session would wait for one instead of failing.
    { headers, sessionType: FileSystemSessionType.FOREGROUND },
    ({ totalBytesWritten, totalBytesExpectedToWrite }) => {
      if (arrived === 0) total = totalBytesExpectedToWrite;
      // The server was asked for the rest, but sends the whole file again, or the file has changed.
      if (totalBytesExpectedToWrite !== total) cancel();
      else onProgress?.(totalBytesWritten, total);
    },
  );
  const cancel = () => void task.cancelAsync().catch(() => undefined);
  const goOn = async (failure: unknown): Promise<Fetched> => {
    // Without the file's size, nobody could tell whether the rest belongs to what has arrived.
    if (total <= 0 || isDiskFull(failure)) throw failure;
    const { resumeData } = await task.pauseAsync();
    if (Number(resumeData) > arrived) brokenAt = performance.now();
    arrived = Number(resumeData);
    if (performance.now() - brokenAt > PATIENCE) throw failure;
    await pause(signal);
    return signal?.aborted ? undefined : task.resumeAsync().catch(goOn);
  };
  signal?.addEventListener('abort', cancel);
  try {
    if (Platform.OS === 'ios') return await fetchInFront(task, signal);
    const result = await task.downloadAsync().catch(canGoOn ? goOn : undefined);
    if (arrived === 0 || signal?.aborted) return result;
    const isComplete = result && (await files.info(partial)).size === total;
    return isComplete ? result : await fetchTo(partial, request, false);
  } finally {
    signal?.removeEventListener('abort', cancel);
  }
}

/** The files to which something is being downloaded. */
const running = new Set<string>();

/** Rejects when the connection fails and, with an `AbortError`, when it is cancelled. */
export async function download(request: DownloadRequest): Promise<DownloadResult> {
  const path = toPath(request.path);
  let partial = `${path}.part`;
  if (request.signal?.aborted) throw abortError('The download was cancelled');
  // Two modules that are downloaded at the same time may have a video in common.
  while (running.has(partial)) partial += '.part';
  running.add(partial);

  try {
    await files.makeFolder(folderOf(path));
    // Only Android keeps what has arrived.
    const result = await fetchTo(partial, request, Platform.OS === 'android');
    if (!result || request.signal?.aborted) throw abortError('The download was cancelled');
    const ok = result.status >= 200 && result.status < 300;
    if (ok) await files.move(partial, path);
    return { ok, status: result.status, path: ok ? path : null, headers: result.headers };
  } finally {
    await files.delete(partial).catch(() => undefined);
    running.delete(partial);
  }
}

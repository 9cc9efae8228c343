// Keeps a program running, and restarts it whenever the code in a folder changes.
import { readdirSync, watch } from 'node:fs';
import { join } from 'node:path';

/** Milliseconds to wait after a change, since editors save in several steps. */
const PAUSE = 100;

const foldersIn = (folder) => [
  folder,
  ...readdirSync(folder, { recursive: true, withFileTypes: true })
    .filter((one) => one.isDirectory())
    .map((one) => join(one.parentPath, one.name)),
];

/**
 * Restarts the child process that `start` returns. It watches folders, since Node.js's own --watch loses
 * sight of a file once an editor has put a new one in its place.
 */
export function restartOnChange(start, folder) {
  let child = start();
  let isEnding = false;
  let timer;

  const begin = () => {
    isEnding = false;
    child = start();
  };
  const restart = () => {
    if (isEnding) return;
    isEnding = true;
    // A program that crashed has said why, and starts again with this change.
    if (child.exitCode !== null || child.signalCode !== null) begin();
    else child.once('exit', begin).kill();
  };

  const watchers = new Map();
  const follow = () => {
    const folders = foldersIn(folder);
    for (const [path, watcher] of watchers) {
      if (folders.includes(path)) continue;
      watcher.close();
      watchers.delete(path);
    }
    for (const path of folders) {
      if (!watchers.has(path)) watchers.set(path, watch(path, onChange));
    }
  };
  const onChange = (_, name) => {
    follow();
    if (!name?.endsWith('.ts')) return;
    clearTimeout(timer);
    timer = setTimeout(restart, PAUSE);
  };
  follow();

  return {
    kill(signal) {
      clearTimeout(timer);
      for (const watcher of watchers.values()) watcher.close();
      child.off('exit', begin).kill(signal);
    },
  };
}

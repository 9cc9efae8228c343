import { Directory, File } from 'expo-file-system';
import { numberedName, toFileUri, toPath } from './filePaths';
import { files } from './files';
import { isDiskFull } from './isDiskFull';
import type { PhoneDownloads } from './phoneDownloads';

/** The phone's Downloads folder. In a work profile, the same path leads to that profile's own storage. */
const SHARED = '/sdcard/Download';
const MAX_NAMES = 50;

/** The folders and the file name below Downloads, without the characters that shared storage refuses. */
const namesOf = (path: string) =>
  toPath(path)
    .slice(files.downloadsDirectory.length + 1)
    .replace(/["*:<>?\\|\p{Cc}]/gu, '_')
    .split('/');

/**
 * Creates an empty file, with a number in its name if needed: people may have filled in an earlier one. Files of
 * other apps, and the app's own from before a reinstall, are only noticed when they can't be written.
 */
async function claimFile(folder: Directory, name: string): Promise<File> {
  for (let count = 0, refusals = 0; ; count++) {
    const free = numberedName(name, count);
    // `createFile` would give back the file that exists.
    // Seen with expo-file-system 58.0.
    if (new File(toFileUri(`${toPath(folder.uri)}/${free}`)).exists) continue;
    try {
      const file = folder.createFile(free, null);
      await file.write('');
      return file;
    } catch (failure) {
      if (refusals++ === MAX_NAMES) throw failure;
    }
  }
}

async function copyToShared(source: File, path: string): Promise<void> {
  const folders = namesOf(path);
  const name = folders.pop() ?? '';
  // Create one folder after the other: the app's rights can only be checked on a folder that exists.
  const folder = folders.reduce(
    (above, next) => above.createDirectory(next),
    new Directory(toFileUri(SHARED)),
  );
  const target = await claimFile(folder, name);
  try {
    await source.copy(target, { overwrite: true });
  } catch (failure) {
    if (target.exists) target.delete();
    throw failure;
  }
}

export const phoneDownloads: PhoneDownloads = {
  add: async (path) => {
    const source = new File(toFileUri(path));
    try {
      await copyToShared(source, path);
    } catch (failure) {
      if (isDiskFull(failure)) throw failure;
      // If the app can't write to Downloads, the user chooses a folder.
      await source.copy(await Directory.pickDirectoryAsync(), { overwrite: true });
    }
  },
  has: (path) => files.exists([SHARED, ...namesOf(path)].join('/')),
  copies: () => [files.downloadsDirectory],
};

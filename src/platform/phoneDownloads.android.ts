import { Directory, File } from 'expo-file-system';
import { numberedName, toFileUri, toPath } from './filePaths';
import { files } from './files';
import type { PhoneDownloads } from './phoneDownloads';

/** Leads to the storage of whoever uses the phone, in a work profile too. */
const SHARED = '/sdcard/Download';
const MOST_NAMES = 50;

/** Shared storage refuses some characters. */
const namesOf = (path: string) =>
  toPath(path)
    .slice(files.downloadsDirectory.length + 1)
    .replace(/["*:<>?\\|\p{Cc}]/gu, '_')
    .split('/');

/** The app may replace its own files only, and after it was installed anew even the earlier ones are not its own. */
async function claimFile(folder: Directory, name: string): Promise<File> {
  for (let count = 0; ; count++) {
    try {
      const file = folder.createFile(numberedName(name, count), null);
      await file.write('');
      return file;
    } catch (failure) {
      if (count === MOST_NAMES) throw failure;
    }
  }
}

async function copyToShared(source: File, path: string): Promise<void> {
  const folders = namesOf(path);
  const name = folders.pop() ?? '';
  // The app may ask for its rights only where something is: each folder comes from the one above it.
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
    } catch {
      // Where the system keeps the app out, people choose a folder themselves.
      await source.copy(await Directory.pickDirectoryAsync(), { overwrite: true });
    }
  },
  has: (path) => files.exists([SHARED, ...namesOf(path)].join('/')),
  copies: () => [files.downloadsDirectory],
};

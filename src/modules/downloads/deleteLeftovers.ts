import { AppHelper } from '../../core/AppHelper';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import { pathsOfCopy } from '../../core/offline/pathsOfCopy';
import { files } from '../../platform/files';

/** How long the files of an unfinished download are kept for another try, in milliseconds. */
const PATIENCE = 7 * 24 * 60 * 60 * 1000;

/** iPhones may list a name with its accents as separate characters. */
const toKey = (path: string) => path.normalize('NFC');

/** Deletes the user's downloaded files that belong to no module's copy: their download was never finished. */
export async function deleteLeftovers(): Promise<void> {
  const user = AppHelper.getAppUser();
  const root = AppHelper.getOfflineFolder();
  const copies = await OfflineHelper.retrieveModuleDataForUser(user.userName);
  // The paths of copies can only be worked out for the signed-in user.
  if (AppHelper.getAppUser() !== user) return;
  const lists = copies.map(pathsOfCopy);
  // If the list of a copy's files is lost, nobody can tell which files belong to the copy: delete nothing.
  if (lists.some((paths) => paths.length === 0)) return;
  const listed = new Set(lists.flat().map(toKey));
  for (const folder of await files.list(root)) {
    for (const name of await files.list(`${root}/${folder}`)) {
      const path = `${root}/${folder}/${name}`;
      if (listed.has(toKey(path))) continue;
      const { modifiedAt } = await files.info(path);
      if (modifiedAt !== null && Date.now() - modifiedAt > PATIENCE) await files.delete(path);
    }
  }
}

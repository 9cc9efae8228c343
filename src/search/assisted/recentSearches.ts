import { AppHelper } from '../../core/AppHelper';
import { parseJson } from '../../core/lib/parseJson';
import { readList } from '../../core/lib/readValues';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { MOST_RECENT_SEARCHES } from '../searchReducer';

function keyOfReader(): string {
  const { userId, dbPointer } = AppHelper.getAppUser();
  return `${StorageHelper.keys.searchHistory}-${userId}-${dbPointer}`;
}

const read = async (key: string): Promise<string[]> =>
  readList(parseJson(await StorageHelper.getItemOrNull(key))).filter((input) => typeof input === 'string');

let lastChange: Promise<unknown> = Promise.resolve();

/** Changes follow one another, or one of them would be lost. */
function change(edit: (inputs: string[]) => string[]): Promise<string[]> {
  const key = keyOfReader();
  const next = lastChange.then(async () => {
    const inputs = edit(await read(key));
    // Installed apps have it as a text.
    await StorageHelper.setItem(key, JSON.stringify(inputs));
    return inputs;
  });
  lastChange = next.catch(() => undefined);
  return next;
}

const isEqual = (first: string, second: string) => first === second;

/** What the signed-in person has searched for last, the oldest first. It outlasts signing out. */
export const recentSearches = {
  read: () => read(keyOfReader()),
  /** `isSame` tells which earlier entry the new one takes the place of. */
  add: (text: string, isSame = isEqual) =>
    change((inputs) =>
      [...inputs.filter((input) => !isSame(input, text)), text].slice(-MOST_RECENT_SEARCHES),
    ),
  remove: (text: string) => change((inputs) => inputs.filter((input) => input !== text)),
};

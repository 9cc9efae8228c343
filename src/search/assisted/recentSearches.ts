import { AppHelper } from '../../core/AppHelper';
import { createTaskQueue } from '../../core/lib/createTaskQueue';
import { parseJson } from '../../core/lib/parseJson';
import { readList } from '../../core/lib/readValues';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { MAX_RECENT_SEARCHES } from '../searchReducer';

function keyOfReader(): string {
  const { userId, dbPointer } = AppHelper.getAppUser();
  return `${StorageHelper.keys.searchHistory}-${userId}-${dbPointer}`;
}

const read = async (key: string): Promise<string[]> =>
  readList(parseJson(await StorageHelper.getItemOrNull(key))).filter((input) => typeof input === 'string');

/** Two changes at once would read the same list, and one would be lost. */
const inTurn = createTaskQueue();

function change(edit: (inputs: string[]) => string[]): Promise<string[]> {
  const key = keyOfReader();
  return inTurn(async () => {
    const inputs = edit(await read(key));
    await StorageHelper.setItem(key, JSON.stringify(inputs));
    return inputs;
  });
}

const isEqual = (first: string, second: string) => first === second;

/** The last searches of the signed-in person, oldest first. They stay on the device after signing out. */
export const recentSearches = {
  read: () => read(keyOfReader()),
  /** The new search replaces an earlier one that `isSame` finds equal to it. */
  add: (text: string, isSame = isEqual) =>
    change((inputs) => [...inputs.filter((input) => !isSame(input, text)), text].slice(-MAX_RECENT_SEARCHES)),
  remove: (text: string) => change((inputs) => inputs.filter((input) => input !== text)),
};

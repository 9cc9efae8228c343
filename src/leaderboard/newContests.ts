import { AppHelper } from '../core/AppHelper';
import { parseJson } from '../core/lib/parseJson';
import { readList, readRecords } from '../core/lib/readValues';
import { expectReply } from '../core/requests/expectReply';
import { getJson } from '../core/requests/request';
import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import { StorageHelper } from '../core/storage/StorageHelper';

export type ContestId = number | string;

export interface Contest {
  contestId: ContestId;
}

/** The contests that the signed-in person may take part in. */
export function getContests(): Promise<Contest[]> {
  const path = `learner/${AppHelper.getAppUser().userId}/contests`;
  return expectReply(getJson(AppHelper.getMicroServiceUrl(AppHelper.MicroServiceTypes.CONTEST, path)));
}

const readSeen = async (): Promise<ContestId[]> =>
  readList(parseJson(await StorageHelper.getItemOrNull(StorageHelper.keys.keyContestIds)));

/** The contests that have not been announced on this device yet. */
export async function findNewContests(): Promise<Contest[]> {
  if (!ApplicationSettingsHelper.isContestEnabled || !AppHelper.MicroServiceTypes.CONTEST_WEB) return [];
  const [contests, seen] = await Promise.all([getContests(), readSeen()]);
  return readRecords(contests).filter(({ contestId }) => !seen.includes(contestId));
}

export async function rememberContest(contestId: ContestId): Promise<void> {
  const seen = [...(await readSeen()), contestId];
  // Stored as text, because installed versions of the app read it as text.
  await StorageHelper.setItemPromise(StorageHelper.keys.keyContestIds, JSON.stringify(seen));
}

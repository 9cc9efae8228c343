import { sha256 } from '@noble/hashes/sha2.js';
import { readList } from '../../core/lib/readValues';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { toBase64 } from '../../platform/base64';
import { readSessionOwner } from '../sessionOwner';

const { keyFollowedLinks: KEY, keySessionOwner } = StorageHelper.keys;
const MAX_COUNT = 20;

/** Anybody who has a link's token can sign in with it, so only a hash of it is stored. */
const hashOf = (token: string) => toBase64(sha256(new TextEncoder().encode(token)));

const read = async () => readList<string>(await StorageHelper.getItemOrNull(KEY));

/** Earlier versions stored a single link, as a string. */
const readOwners = async (): Promise<string[]> => [(await readSessionOwner()).link ?? []].flat();

const withNewest = (hashes: string[], hash: string) =>
  [...hashes.filter((one) => one !== hash), hash].slice(-MAX_COUNT);

/** The links that have signed somebody in on this device. They are remembered after a logout, too. */
export const followedLinks = {
  has: async (token: string): Promise<boolean> => (await read()).includes(hashOf(token)),
  async add(token: string): Promise<void> {
    await StorageHelper.setItem(KEY, withNewest(await read(), hashOf(token)));
  },
  /** Whether the link signed in the person who is signed in now. */
  isOwners: async (token: string): Promise<boolean> => (await readOwners()).includes(hashOf(token)),
  /** Earlier links stay: a host app may bring its token again after the person has followed a link. */
  async setOwners(token: string): Promise<void> {
    const link = withNewest(await readOwners(), hashOf(token));
    await StorageHelper.setItem(keySessionOwner, { ...(await readSessionOwner()), link });
  },
};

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

/** The links that have signed somebody in on this device. They are remembered after a logout, too. */
export const followedLinks = {
  has: async (token: string): Promise<boolean> => (await read()).includes(hashOf(token)),
  async add(token: string): Promise<void> {
    const hash = hashOf(token);
    const others = (await read()).filter((one) => one !== hash);
    await StorageHelper.setItem(KEY, [...others, hash].slice(-MAX_COUNT));
  },
  /** Whether the link signed in the person who is signed in now. */
  isOwners: async (token: string): Promise<boolean> => (await readSessionOwner()).link === hashOf(token),
  async setOwners(token: string): Promise<void> {
    await StorageHelper.setItem(keySessionOwner, { ...(await readSessionOwner()), link: hashOf(token) });
  },
};

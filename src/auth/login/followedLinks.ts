import { sha256 } from '@noble/hashes/sha2.js';
import { readList } from '../../core/lib/readValues';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { toBase64 } from '../../platform/base64';

const KEY = StorageHelper.keys.keyFollowedLinks;
const MOST = 20;

/** Whoever has a link's token can sign in with it: only this much of it is kept. */
const markOf = (token: string) => toBase64(sha256(new TextEncoder().encode(token)));

const read = async () => readList<string>(await StorageHelper.getItemOrNull(KEY));

/** The links that have signed somebody in on this device. It knows them after a logout, too. */
export const followedLinks = {
  has: async (token: string): Promise<boolean> => (await read()).includes(markOf(token)),
  async add(token: string): Promise<void> {
    const mark = markOf(token);
    const others = (await read()).filter((one) => one !== mark);
    await StorageHelper.setItem(KEY, [...others, mark].slice(-MOST));
  },
};

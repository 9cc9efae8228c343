import { parseJson } from '../lib/parseJson';
import { withoutModular } from '../services/modularRouting';
import { session } from '../session/session';

interface CachedReply {
  userName: string;
  serviceUrl: string;
  text: string;
  user: unknown;
}

const PAUSE = 3000;
const waiting = new Map<string, CachedReply>();
let isScheduled = false;

const keyOf = (userName: string, serviceUrl: string) => `${userName} ${withoutModular(serviceUrl)}`;

const loadStore = async () => (await import('../offline/replyStore')).replyStore;

async function write({ userName, serviceUrl, text, user }: CachedReply) {
  if (session.getAppUser() !== user) return;
  try {
    await (await loadStore()).persistDataForUser(userName, serviceUrl, text);
  } catch {
    // The code of the offline store could not be loaded, so this reply is not stored.
  }
}

async function writeWaiting() {
  isScheduled = false;
  for (const [key, reply] of waiting) {
    await write(reply);
    if (waiting.get(key) === reply) waiting.delete(key);
  }
}

/**
 * Stores a reply for offline use. A download waits until that is done. Other replies are written some seconds
 * later, because the database takes a long time to load and the screen comes first.
 */
export async function cacheReply(userName: string, serviceUrl: string, text: string, isDownload: boolean) {
  const reply = { userName, serviceUrl, text, user: session.getAppUser() };
  if (isDownload) {
    // An older reply that is still waiting would later replace this one.
    waiting.delete(keyOf(userName, serviceUrl));
    await write(reply);
    return;
  }
  waiting.set(keyOf(userName, serviceUrl), reply);
  if (!isScheduled) setTimeout(() => void writeWaiting(), PAUSE);
  isScheduled = true;
}

/** The last reply that the same user got from this address; "" when there is none. */
export async function readCachedReply(userName: string, serviceUrl: string): Promise<string> {
  const findWaiting = () => {
    const reply = waiting.get(keyOf(userName, serviceUrl));
    return reply?.user === session.getAppUser() ? reply?.text : undefined;
  };
  const text = findWaiting();
  if (text !== undefined) return text;
  try {
    const stored = await (await loadStore()).retrievePersistedDataForUser(userName, serviceUrl);
    // A newer reply may have come in the meantime.
    return findWaiting() ?? stored;
  } catch {
    return '';
  }
}

/**
 * Changes the reply that is stored for offline use, if there is one: without a connection, people then find
 * what they have done since it came. A reply that `change` can't read stays as it is.
 */
export async function updateCachedReply<Reply>(serviceUrl: string, change: (reply: Reply) => Reply) {
  const user = session.getAppUser();
  if (!user?.allowOffline()) return;
  const reply = parseJson<Reply>(await readCachedReply(user.userName, serviceUrl));
  // Somebody else may have signed in since.
  if (!reply || session.getAppUser() !== user) return;
  let text: string;
  try {
    text = JSON.stringify(change(reply));
  } catch {
    return;
  }
  await cacheReply(user.userName, serviceUrl, text, true);
}

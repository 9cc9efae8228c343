import { session } from '../session/session';

interface KeptReply {
  userName: string;
  serviceUrl: string;
  text: string;
  user: unknown;
}

const PAUSE = 3000;
const waiting = new Map<string, KeptReply>();
let isScheduled = false;

const keyOf = (userName: string, serviceUrl: string) => `${userName} ${serviceUrl}`;

const loadStore = async () => (await import('../offline/OfflineHelper')).OfflineHelper;

async function write({ userName, serviceUrl, text, user }: KeptReply) {
  if (session.getAppUser() !== user) return;
  try {
    await (await loadStore()).persistDataForUser(userName, serviceUrl, text);
  } catch {
    // The code for it did not arrive: nothing is kept this time.
  }
}

async function writeWaiting() {
  isScheduled = false;
  for (const [key, reply] of [...waiting]) {
    await write(reply);
    if (waiting.get(key) === reply) waiting.delete(key);
  }
}

/**
 * Keeps a reply for offline use: at once for a download, which is complete only then, else in a quiet moment,
 * since the database is large to load and the screen that asked needs the time.
 */
export async function keepReply(userName: string, serviceUrl: string, text: string, isDownload: boolean) {
  const reply = { userName, serviceUrl, text, user: session.getAppUser() };
  if (isDownload) {
    await write(reply);
    return;
  }
  waiting.set(keyOf(userName, serviceUrl), reply);
  if (!isScheduled) setTimeout(() => void writeWaiting(), PAUSE);
  isScheduled = true;
}

/** What the same person last read at this address, or "". */
export async function readKeptReply(userName: string, serviceUrl: string): Promise<string> {
  const reply = waiting.get(keyOf(userName, serviceUrl));
  if (reply && reply.user === session.getAppUser()) return reply.text;
  try {
    return await (await loadStore()).retrievePersistedDataForUser(userName, serviceUrl);
  } catch {
    return '';
  }
}

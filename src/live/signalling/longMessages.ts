/** The service refuses longer messages. */
const MAX_LENGTH = 6000;
/** In milliseconds. After this time, the missing pieces of a message won't come any more. */
const PIECES_TIMEOUT = 60_000;

export interface Received {
  message: any;
  /** The sender's client id. */
  source: string;
  channel?: string;
}

interface Chunk {
  channelId: string;
  data: string;
  mi: number;
  idx: string;
}

/** The message itself, or the pieces that it travels in. */
export function splitMessage(channel: string, message: object, now = Date.now()): object[] {
  if (encodeURIComponent(JSON.stringify({ channel, message })).length < MAX_LENGTH) return [message];
  const text = JSON.stringify(message);
  const count = Math.ceil(text.length / MAX_LENGTH);
  return Array.from(
    { length: count },
    (_, index): Chunk => ({
      channelId: channel,
      data: text.slice(index * MAX_LENGTH, (index + 1) * MAX_LENGTH),
      mi: now,
      idx: `${index + 1}/${count}`,
    }),
  );
}

const isChunk = (message: any) => Boolean(message?.largeMessage || (message?.mi && message.idx));

/** Puts long messages together again, separately for each sender, as two may use the same numbers. */
export class MessagePool {
  private readonly sets = new Map<string, { pieces: Map<number, string>; since: number }>();

  /** The whole message, or nothing while pieces are missing. */
  take(received: Received): Received | undefined {
    const { message, source, channel } = received;
    if (!isChunk(message)) return received;
    // `performance.now()` ignores changes of the clock. Nothing is imported for it, as the teacher's page
    // uses this file as it is.
    const now = performance.now();
    for (const [key, { since }] of this.sets) if (now - since > PIECES_TIMEOUT) this.sets.delete(key);

    const { mi, idx, data } = message;
    if (typeof idx !== 'string' || typeof data !== 'string') return;
    const [number, total] = idx.split('/').map(Number);
    if (!mi || !(number >= 1 && number <= total)) return;
    const key = JSON.stringify([source, channel, mi]);
    const set = this.sets.get(key) ?? { pieces: new Map(), since: now };
    this.sets.set(key, set);
    set.pieces.set(number, data);
    if (set.pieces.size < total) return;

    this.sets.delete(key);
    const text = Array.from({ length: total }, (_, index) => set.pieces.get(index + 1)).join('');
    try {
      return { ...received, message: JSON.parse(text) };
    } catch {
      // The text isn't valid JSON: drop the message.
    }
  }
}

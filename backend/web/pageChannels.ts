// Runs in the browser.
const ROOT = '/svc/channels';
const PRESENCE = `${ROOT}/v2/presence/sub-key/local/channel`;
/** Seconds until a silent client counts as gone. A single request may take a minute. */
const HEARTBEAT = 120;
/** The history comes in pages of this many messages, the newest page first. */
const PAGE = 100;

type Hear = (message: any, publisher: string, channel: string) => void;

const part = encodeURIComponent;

/** Connects a page to the channels that the app uses in a live class. */
export class PageChannels {
  readonly uuid: string;
  private readonly channels: string[];
  private isOpen = true;
  private tellState = async () => {};

  constructor(uuid: string, channels: string[]) {
    this.uuid = uuid;
    this.channels = channels;
    addEventListener('pagehide', () => this.leave());
  }

  /** Resolves once the page is subscribed, with the time token from which it gets messages. */
  async listen(hear: Hear): Promise<string> {
    const address = `${ROOT}/v2/subscribe/local/${part(this.channels.join(','))}/0`;
    const ask = async (token: string) => {
      const query = new URLSearchParams({ tt: token, uuid: this.uuid, heartbeat: String(HEARTBEAT) });
      return (await fetch(`${address}?${query}`)).json();
    };
    const { t: first } = await ask('0');
    const follow = async () => {
      let token: string = first.t;
      while (this.isOpen) {
        try {
          const { t, m } = await ask(token);
          token = t.t;
          for (const { c, d, i } of m) if (this.isOpen && i !== this.uuid) hear(d, i, c);
        } catch {
          await new Promise((resolve) => setTimeout(resolve, 1000));
          // A back end that has restarted knows the page, but not its state.
          if (this.isOpen) await this.tellState().catch(() => {});
        }
      }
    };
    void follow();
    return first.t;
  }

  async publish(channel: string, message: object, isStored = false): Promise<void> {
    const path = `${ROOT}/publish/local/local/0/${part(channel)}/0/${part(JSON.stringify(message))}`;
    await fetch(`${path}?${new URLSearchParams({ uuid: this.uuid, store: isStored ? '1' : '0' })}`, {
      keepalive: true,
    });
  }

  async setState(channel: string, state: object): Promise<void> {
    const query = new URLSearchParams({ state: JSON.stringify(state), uuid: this.uuid });
    this.tellState = async () => {
      await fetch(`${PRESENCE}/${part(channel)}/uuid/${part(this.uuid)}/data?${query}`);
    };
    await this.tellState();
  }

  leave() {
    this.isOpen = false;
    const query = new URLSearchParams({ uuid: this.uuid });
    void fetch(`${PRESENCE}/${part(this.channels.join(','))}/leave?${query}`, { keepalive: true });
  }
}

/** Whether a teacher is on the channel. */
export async function isHeld(channel: string): Promise<boolean> {
  const { payload } = await (await fetch(`${PRESENCE}/${part(channel)}`)).json();
  return payload.channels[channel].uuids.some(({ state }: any) => state?.isTeacher === true);
}

interface Stored {
  message: any;
  timetoken: number;
}

/** The messages stored in a channel since a time token, the oldest first. */
export async function readHistory(channel: string, end: string): Promise<Stored[]> {
  const messages: Stored[] = [];
  const query = new URLSearchParams({ end });
  for (;;) {
    const reply = await fetch(`${ROOT}/v2/history/sub-key/local/channel/${part(channel)}?${query}`);
    const [page, first] = await reply.json();
    messages.unshift(...page);
    if (page.length < PAGE) return messages;
    query.set('start', first);
  }
}

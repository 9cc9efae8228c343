import { onPageMessage } from './pageMessages';

export interface ChannelSettings {
  subscribeKey: string;
  publishKey: string;
  uuid: string | number;
  [setting: string]: unknown;
}

export interface ChannelMessage {
  channel: string;
  message: any;
  /** The sender's client id. */
  publisher: string;
}

export interface ChannelOccupant {
  uuid: string;
  state?: Record<string, unknown>;
}

export interface ChannelClient {
  readonly uuid: string;
  /** The result ends it. */
  addListener(listener: (message: ChannelMessage) => void): () => void;
  subscribe(options: { channels: string[]; withPresence?: boolean }): void;
  unsubscribe(options: { channels: string[] }): void;
  unsubscribeAll(): void;
  stop(): void;
  publish(options: { channel: string; message: unknown; storeInHistory?: boolean }): Promise<void>;
  hereNow(options: {
    channels: string[];
  }): Promise<{ channels: Record<string, { name: string; occupants: ChannelOccupant[] }> }>;
  setState(options: { channels: string[]; state: Record<string, unknown> }): Promise<void>;
  /** The newest 100 messages sent before `start` and not before `end` (time tokens), oldest first. */
  history(options: { channel: string; start?: number | string; end?: number | string }): Promise<{
    messages: { entry: any; timetoken: number }[];
    startTimeToken: number;
    endTimeToken: number;
  }>;
}

interface Hub {
  clients: Set<{ uuid: string; channels: Set<string>; hear(message: ChannelMessage): void }>;
  states: Map<string, Record<string, unknown>>;
  kept: { channel: string; entry: unknown; timetoken: number }[];
}

const PAGE = 100;
const MOST_KEPT = 2000;
const hub: Hub = { clients: new Set(), states: new Map(), kept: [] };
let lastToken = 0;
let isHearingPages = false;

const stateKey = (channel: string, uuid: string) => JSON.stringify([channel, uuid]);

/** Delivers a message as the service would; also how tests play the other side. */
export function deliver(sent: ChannelMessage, isKept = true): void {
  // Every receiver gets a copy of its own, as it would over a network.
  const text = JSON.stringify(sent.message);
  if (text === undefined) return;
  // In tenths of microseconds, as the service counts; numbers of this size are a few units apart.
  lastToken = Math.max(lastToken + 16, Date.now() * 10_000);
  if (isKept) {
    hub.kept.push({ channel: sent.channel, entry: JSON.parse(text), timetoken: lastToken });
    if (hub.kept.length > MOST_KEPT) hub.kept.shift();
  }
  for (const client of [...hub.clients]) {
    if (client.channels.has(sent.channel)) client.hear({ ...sent, message: JSON.parse(text) });
  }
}

/** A publish/subscribe client whose service is this run of the app. A client of a hosted service goes in its place. */
export function createChannelClient(settings: ChannelSettings): ChannelClient {
  if (!isHearingPages) {
    isHearingPages = true;
    onPageMessage<ChannelMessage & { type: string }>('korval:channel', ({ channel, message, publisher }) =>
      deliver({ channel, message, publisher: publisher ?? 'page' }),
    );
  }
  const uuid = String(settings.uuid);
  const listeners = new Set<(message: ChannelMessage) => void>();
  const client = {
    uuid,
    channels: new Set<string>(),
    hear: (message: ChannelMessage) => {
      for (const listener of [...listeners]) listener(message);
    },
  };
  hub.clients.add(client);

  const leave = (channels: Iterable<string>) => {
    for (const channel of [...channels]) {
      client.channels.delete(channel);
      hub.states.delete(stateKey(channel, uuid));
    }
  };

  return {
    uuid,
    addListener: (listener) => {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    subscribe: ({ channels }) => {
      for (const channel of channels) client.channels.add(channel);
    },
    unsubscribe: ({ channels }) => leave(channels),
    unsubscribeAll: () => leave(client.channels),
    stop: () => {
      leave(client.channels);
      hub.clients.delete(client);
    },
    publish: async ({ channel, message, storeInHistory = true }) =>
      deliver({ channel, message, publisher: uuid }, storeInHistory),
    hereNow: async ({ channels }) => ({
      channels: Object.fromEntries(
        channels.map((name) => {
          const present = [...hub.clients].filter((other) => other.channels.has(name));
          const occupants = present.map((other) => ({
            uuid: other.uuid,
            state: hub.states.get(stateKey(name, other.uuid)),
          }));
          return [name, { name, occupants }];
        }),
      ),
    }),
    setState: async ({ channels, state }) => {
      for (const channel of channels) hub.states.set(stateKey(channel, uuid), state);
    },
    history: async ({ channel, start = Infinity, end = 0 }) => {
      const page = hub.kept
        .filter((kept) => kept.channel === channel)
        .filter(({ timetoken }) => timetoken < Number(start) && timetoken >= Number(end))
        .slice(-PAGE);
      return {
        messages: page.map(({ entry, timetoken }) => ({ entry, timetoken })),
        startTimeToken: page[0]?.timetoken ?? 0,
        endTimeToken: page.at(-1)?.timetoken ?? 0,
      };
    },
  };
}

import PubNub from 'pubnub';
import { Platform } from 'react-native';
import { appState } from './appState';
import { buildSettings } from './buildSettings';
import { network } from './network';

// The client weighs a quarter of a megabyte: import this file only from code that `import()` loads.

interface ChannelSettings {
  subscribeKey: string;
  publishKey: string;
  uuid: string | number;
  /** Seconds after which a client that fell silent counts as gone. */
  presenceTimeout?: number;
  /** A time token: what was sent after it arrives as well, as far back as the service keeps it. */
  since?: string;
  /** Called when messages may be missing, after the client was away for a while. The newest ones have arrived. */
  onGap?: () => void;
  /** Address of the server; by default the one in the build settings. */
  server?: string;
}

export interface ChannelMessage {
  channel: string;
  message: any;
  /** The sender's client id. */
  publisher: string;
  timetoken?: string;
}

export interface ChannelOccupant {
  uuid: string;
  /** The object that this client has passed to `setState`. */
  state?: any;
}

export interface ChannelClient {
  readonly uuid: string;
  /** The listener also gets the client's own messages. Returns a function that unsubscribes. */
  addListener(listener: (message: ChannelMessage) => void): () => void;
  subscribe(options: { channels: string[]; withPresence?: boolean }): void;
  /** Wait for this before asking other clients for something, or you may miss their answers. */
  whenSubscribed(): Promise<void>;
  unsubscribe(options: { channels: string[] }): void;
  unsubscribeAll(): void;
  stop(): void;
  publish(options: { channel: string; message: any; storeInHistory?: boolean }): Promise<void>;
  hereNow(options: {
    channels: string[];
  }): Promise<{ channels: Record<string, { name: string; occupants: ChannelOccupant[] }> }>;
  setState(options: { channels: string[]; state: Record<string, any> }): Promise<void>;
  /** The newest 100 messages sent before `start` and not before `end` (time tokens), oldest first. */
  history(options: { channel: string; start?: number | string; end?: number | string }): Promise<{
    messages: { entry: any; timetoken: number | string }[];
    startTimeToken: number | string;
    endTimeToken: number | string;
  }>;
}

/** Without a server address, the client uses the hosted service. */
function placeOf(server: string): { ssl: boolean; origin?: string } {
  if (!server) return { ssl: true };
  const { protocol, host, pathname } = new URL(server);
  return { ssl: protocol === 'https:', origin: host + pathname.replace(/\/$/, '') };
}

const { Subscribe, ...others } = PubNub.Endpoint;

/** By default, the client gives up after two minutes without a connection and then receives nothing more. */
const retryConfiguration = PubNub.ExponentialRetryPolicy({
  minimumDelay: 2,
  maximumDelay: 10,
  maximumRetry: Number.POSITIVE_INFINITY,
  excluded: Object.values(others),
});

/** Whether the service has refused a message for good. Without a connection, it may still take it later. */
export function isRefused(failure: unknown): boolean {
  const { statusCode = 0 } = (failure as { status?: { statusCode?: number } }).status ?? {};
  return statusCode >= 400 && statusCode < 500 && statusCode !== 429;
}

/** Lets the client continue after a reply that it can't read. */
function skipUnreadable(client: PubNub) {
  const { PNDisconnectedUnexpectedlyCategory, PNNetworkIssuesCategory } = PubNub.CATEGORIES;
  client.addListener({
    status: ({ category, error }: PubNub.Status | PubNub.StatusEvent) => {
      // If the network is to blame, `keepAsking` continues from the last message.
      if (category !== PNDisconnectedUnexpectedlyCategory || error === PNNetworkIssuesCategory) return;
      // By itself, the client would stop asking, or ask for the same reply again. "0" means from now on.
      // Seen with pubnub 11.0.
      client.reconnect({ timetoken: '0' });
    },
  });
}

/** Milliseconds before the client asks again after a failed attempt to connect, twice as long after each one. */
const PAUSE = 5000;
/** How often it does so: a service that refuses for good can't be told from one whose replies are broken. */
const MAX_TRIES = 9;

const textOf = (token: number | string | undefined) => (token === undefined ? undefined : String(token));

/**
 * Android reports a broken connection like a cancelled request, and the client then waits forever. So phones
 * reconnect whenever the network changes or the app comes to the front. Returns a function that stops this.
 */
function keepAsking(client: PubNub, since?: string): () => void {
  const { PNConnectedCategory, PNConnectionErrorCategory, PNNetworkIssuesCategory } = PubNub.CATEGORIES;
  let pause: ReturnType<typeof setTimeout> | undefined;
  let tries = 0;
  // Time of the newest message. After two reconnects in a row, the client has forgotten it.
  let newest = since;
  client.addListener({
    message: ({ timetoken }) => {
      newest = timetoken;
    },
    status: (event: PubNub.Status | PubNub.StatusEvent) => {
      newest = textOf((event as PubNub.StatusEvent).currentTimetoken) ?? newest;
      if (event.category === PNConnectedCategory) tries = 0;
      // `askAgain` causes network issues itself, and reconnects at once.
      if (event.category !== PNConnectionErrorCategory || event.error === PNNetworkIssuesCategory) return;
      // The service's first reply was broken. By itself, the client would not ask again.
      // Seen with pubnub 11.0.
      clearTimeout(pause);
      if (tries === MAX_TRIES) return;
      pause = setTimeout(() => client.reconnect({ timetoken: newest }), PAUSE * 2 ** tries);
      tries += 1;
    },
  });
  const stopPause = () => clearTimeout(pause);
  if (Platform.OS === 'web') return stopPause;
  const askAgain = () => {
    client.disconnect(true);
    client.reconnect({ timetoken: newest });
  };
  let last: string | undefined;
  const stopWatching = network.subscribe(({ isConnected, type }) => {
    if (isConnected && last !== undefined && type !== last) askAgain();
    last = isConnected ? type : '';
  });
  let isAway = appState.current() === 'background';
  const stopFollowing = appState.subscribe((state) => {
    if (state === 'background') isAway = true;
    // An iPhone's app is only "inactive" beneath the Control Centre, and keeps its connections.
    if (state !== 'active' || !isAway) return;
    isAway = false;
    askAgain();
  });
  return () => {
    stopPause();
    stopWatching();
    stopFollowing();
  };
}

/** Whoever was away gets the last 100 messages of all channels together, or fewer if the service keeps less. */
const MANY = 50;

/** Calls `handleGap` after so much has arrived at once that older messages may be missing. */
function watchGaps(client: PubNub, handleGap: () => void) {
  let count = 0;
  const add = () => {
    count += 1;
    if (count > 1) return;
    // The client reports whatever arrives at once in a single run.
    queueMicrotask(() => {
      if (count >= MANY) handleGap();
      count = 0;
    });
  };
  // People who come and go count, too.
  client.addListener({ message: add, presence: add });
}

/** How many people of a channel the service lists at most in one reply. */
const MAX_NAMED = 1000;

/** Asks for everybody who is there, page by page: the one who leads a large event may be on any of them. */
async function findEverybody(client: PubNub, channels: string[]) {
  const found: Awaited<ReturnType<ChannelClient['hereNow']>>['channels'] = {};
  for (let offset = 0, hasMore = true; hasMore; offset += MAX_NAMED) {
    const page = await client.hereNow({ channels, includeState: true, limit: MAX_NAMED, offset });
    hasMore = false;
    for (const { name, occupants, occupancy } of Object.values(page.channels)) {
      found[name] ??= { name, occupants: [] };
      found[name].occupants.push(...occupants);
      if (occupants.length > 0 && offset + MAX_NAMED < occupancy) hasMore = true;
    }
  }
  return { channels: found };
}

export function createChannelClient(settings: ChannelSettings): ChannelClient {
  const { uuid, server = buildSettings.PUBNUB_SERVER, since, onGap, ...others } = settings;
  const client = new PubNub({
    ...others,
    ...placeOf(server),
    retryConfiguration,
    // The client would never remove its network listeners, not even after `stop`.
    listenToBrowserNetworkEvents: false,
    userId: String(uuid),
  });
  const subscribed = new Promise<void>((resolve) => {
    const events = {
      status: ({ category }: PubNub.Status | PubNub.StatusEvent) => {
        if (category !== PubNub.CATEGORIES.PNConnectedCategory) return;
        client.removeListener(events);
        resolve();
      },
    };
    client.addListener(events);
  });
  const stopAsking = keepAsking(client, since);
  skipUnreadable(client);
  if (onGap) watchGaps(client, onGap);
  return {
    uuid: String(uuid),
    addListener: (listener) => {
      const events = {
        message: ({ channel, message, publisher = '', timetoken }: PubNub.Subscription.Message) =>
          listener({ channel, message, publisher, timetoken }),
      };
      client.addListener(events);
      return () => client.removeListener(events);
    },
    subscribe: (options) => client.subscribe({ ...options, timetoken: since }),
    whenSubscribed: () => subscribed,
    unsubscribe: (options) => client.unsubscribe(options),
    unsubscribeAll: () => client.unsubscribeAll(),
    stop: () => {
      stopAsking();
      client.stop();
    },
    publish: async (message) => void (await client.publish(message)),
    hereNow: ({ channels }) => findEverybody(client, channels),
    setState: async (options) => void (await client.setState(options)),
    history: ({ channel, start, end }) => client.history({ channel, start: textOf(start), end: textOf(end) }),
  };
}

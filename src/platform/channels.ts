import PubNub from 'pubnub';
import { buildSettings } from './buildSettings';

// The client weighs a quarter of a megabyte: import this file only from code that `import()` loads.

export interface ChannelSettings {
  subscribeKey: string;
  publishKey: string;
  uuid: string | number;
  /** Seconds after which a client that fell silent counts as gone. */
  presenceTimeout?: number;
  /** The build's own, unless named. */
  server?: string;
}

export interface ChannelMessage {
  channel: string;
  message: any;
  /** The sender's client id. */
  publisher: string;
}

export interface ChannelOccupant {
  uuid: string;
  /** What it told of itself, an object. */
  state?: any;
}

export interface ChannelClient {
  readonly uuid: string;
  /** Also hears the client's own messages; the result ends it. */
  addListener(listener: (message: ChannelMessage) => void): () => void;
  subscribe(options: { channels: string[]; withPresence?: boolean }): void;
  /** Answers to what was asked before this would be missed. */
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

/** Without an address, the client finds the hosted service by itself. */
function placeOf(server: string): { ssl: boolean; origin?: string } {
  if (!server) return { ssl: true };
  const { protocol, host, pathname } = new URL(server);
  return { ssl: protocol === 'https:', origin: host + pathname.replace(/\/$/, '') };
}

const { Subscribe, ...others } = PubNub.Endpoint;

/** By itself the client gives up after two minutes without a connection, and hears nothing from then on. */
const retryConfiguration = PubNub.ExponentialRetryPolicy({
  minimumDelay: 2,
  maximumDelay: 10,
  maximumRetry: Number.POSITIVE_INFINITY,
  excluded: Object.values(others),
});

const textOf = (token: number | string | undefined) => (token === undefined ? undefined : String(token));

export function createChannelClient(settings: ChannelSettings): ChannelClient {
  const { uuid, server = buildSettings.PUBNUB_SERVER, ...others } = settings;
  const client = new PubNub({
    ...others,
    ...placeOf(server),
    retryConfiguration,
    // Its listeners would outlive the client.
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
  return {
    uuid: String(uuid),
    addListener: (listener) => {
      const events = {
        message: ({ channel, message, publisher = '' }: PubNub.Subscription.Message) =>
          listener({ channel, message, publisher }),
      };
      client.addListener(events);
      return () => client.removeListener(events);
    },
    subscribe: (options) => client.subscribe(options),
    whenSubscribed: () => subscribed,
    unsubscribe: (options) => client.unsubscribe(options),
    unsubscribeAll: () => client.unsubscribeAll(),
    stop: () => client.stop(),
    publish: async (message) => void (await client.publish(message)),
    hereNow: ({ channels }) => client.hereNow({ channels, includeState: true }),
    setState: async (options) => void (await client.setState(options)),
    history: ({ channel, start, end }) => client.history({ channel, start: textOf(start), end: textOf(end) }),
  };
}

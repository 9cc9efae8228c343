import { badRequest, type Call, route } from '../router.ts';
import { seeded } from '../seeded.ts';

interface Kept {
  channel: string;
  publisher: string;
  message: unknown;
  token: number;
  isInHistory: boolean;
}

/** At most this many messages are kept in the history, and as many outside it. */
const MOST_KEPT = 2000;
const PAGE = 100;
const LONGEST_WAIT = 60_000;
const SUBSCRIBER = { seconds: 300 };

const data = seeded(() => ({
  kept: [] as Kept[],
  /** By channel: when each client counts as gone. `states` holds what clients say of themselves. */
  present: new Map<string, Map<string, number>>(),
  states: new Map<string, unknown>(),
}));
const waiting = new Set<() => void>();

let lastToken = 0;
/** The time in units of 100 ns. Tokens are at least 16 apart, since numbers this large aren't exact. */
function newToken(): number {
  lastToken = Math.max(lastToken + 16, Date.now() * 10_000);
  return lastToken;
}

const stateKey = (channel: string, uuid: string) => JSON.stringify([channel, uuid]);
const channelsOf = ({ params }: Call<'channels'>) => params.channels.split(',');
const clientOf = ({ query }: Call) => query.get('uuid') ?? '';
const done = { status: 200, message: 'OK', service: 'Presence' };

function stay(call: Call<'channels'>): void {
  const seconds = Number(call.query.get('heartbeat')) || SUBSCRIBER.seconds;
  for (const channel of channelsOf(call)) {
    const clients = data.now.present.get(channel) ?? new Map();
    data.now.present.set(channel, clients.set(clientOf(call), Date.now() + seconds * 1000));
  }
}

function occupantsOf(channel: string) {
  const clients = [...(data.now.present.get(channel) ?? [])].filter(([, until]) => until > Date.now());
  const uuids = clients.map(([uuid]) => ({ uuid, state: data.now.states.get(stateKey(channel, uuid)) }));
  return { occupancy: uuids.length, uuids };
}

const nextMessage = () =>
  new Promise<void>((resolve) => {
    const go = () => {
      clearTimeout(timer);
      waiting.delete(go);
      resolve();
    };
    const timer = setTimeout(go, LONGEST_WAIT).unref();
    waiting.add(go);
  });

/** Answers as soon as there is a message newer than the caller's last token, or after a while without any. */
async function subscribe(call: Call<'channels'>) {
  stay(call);
  const channels = channelsOf(call);
  const since = Number(call.query.get('tt') ?? 0);
  const answer = (token: number, messages: Kept[]) => ({
    t: { t: String(token), r: 1 },
    m: messages.map(({ channel, publisher, message, token }) => ({
      a: '0',
      f: 0,
      i: publisher,
      p: { t: String(token), r: 1 },
      k: 'local',
      c: channel,
      d: message,
    })),
  });
  if (since === 0) return answer(newToken(), []);
  const end = Date.now() + LONGEST_WAIT;
  for (;;) {
    const news = data.now.kept.filter(({ channel, token }) => token > since && channels.includes(channel));
    if (news.length > 0 || Date.now() >= end) return answer(news.at(-1)?.token ?? since, news);
    await nextMessage();
  }
}

function publish({ params, query }: Call<'channel' | 'message'>) {
  let message: unknown;
  try {
    message = JSON.parse(params.message);
  } catch {
    throw badRequest('The message is not JSON.');
  }
  const token = newToken();
  const publisher = query.get('uuid') ?? '';
  const isInHistory = query.get('store') !== '0';
  const { kept } = data.now;
  kept.push({ channel: params.channel, publisher, message, token, isInHistory });
  const isAlike = (one: Kept) => one.isInHistory === isInHistory;
  if (kept.filter(isAlike).length > MOST_KEPT) kept.splice(kept.findIndex(isAlike), 1);
  for (const go of [...waiting]) go();
  return [1, 'Sent', String(token)];
}

function history({ params, query }: Call<'channel'>) {
  const start = Number(query.get('start') ?? Infinity);
  const end = Number(query.get('end') ?? 0);
  const page = data.now.kept
    .filter(({ channel, isInHistory }) => isInHistory && channel === params.channel)
    .filter(({ token }) => token < start && token >= end)
    .slice(-PAGE);
  const messages = page.map(({ message, token }) => ({ message, timetoken: token }));
  return [messages, page[0]?.token ?? 0, page.at(-1)?.token ?? 0];
}

const ROOT = '/svc/channels';
const PRESENCE = `${ROOT}/v2/presence/sub-key/:key/channel/:channels` as const;

/** Publish and subscribe, as live classes and packaged content use it. */
export const channels = [
  route('GET', `${ROOT}/time/0`, () => [newToken()]),
  route('GET', `${ROOT}/v2/subscribe/:key/:channels/0`, subscribe),
  route('GET', `${ROOT}/publish/:publishKey/:subscribeKey/0/:channel/0/:message`, publish),
  route('GET', `${ROOT}/v2/history/sub-key/:key/channel/:channel`, history),
  route('GET', PRESENCE, (call) => ({
    ...done,
    payload: { channels: Object.fromEntries(channelsOf(call).map((name) => [name, occupantsOf(name)])) },
  })),
  route('GET', `${PRESENCE}/heartbeat`, (call) => {
    stay(call);
    return done;
  }),
  route('GET', `${PRESENCE}/leave`, (call) => {
    for (const channel of channelsOf(call)) {
      data.now.present.get(channel)?.delete(clientOf(call));
      data.now.states.delete(stateKey(channel, clientOf(call)));
    }
    return done;
  }),
  route('GET', `${PRESENCE}/uuid/:uuid/data`, (call) => {
    const state = JSON.parse(call.query.get('state') ?? '{}');
    for (const channel of channelsOf(call)) data.now.states.set(stateKey(channel, call.params.uuid), state);
    return { ...done, payload: state };
  }),
];

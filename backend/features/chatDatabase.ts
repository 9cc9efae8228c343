import type { IncomingMessage } from 'node:http';
import type { WebSocket } from 'ws';
import { type Account, accountById } from '../data/accounts.ts';
import { seedChats } from '../data/chats.ts';
import { badRequest, route } from '../router.ts';
import { seeded } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';
import { MINUTE, tokenStore } from '../tokens.ts';
import { type Bounds, readAt, segmentsOf, within, writeAt } from '../tree.ts';

// The chat signs in at its database with a token that the platform hands out, and renews that by itself.
const customTokens = tokenStore<number>('chat sign-in');
const idTokens = tokenStore<number>('chat');
const refreshTokens = tokenStore<number>('chat refresh');
const HOUR = 60 * MINUTE;

const encode = (part: object) => Buffer.from(JSON.stringify(part)).toString('base64url');

function idTokenOf(userId: number): string {
  const iat = Math.floor(Date.now() / 1000);
  const claims = { sub: String(userId), iat, exp: iat + 3600 };
  return `${encode({ alg: 'none' })}.${encode(claims)}.${idTokens.issue(userId, HOUR)}`;
}

const accountOf = (idToken: unknown) =>
  accountById(idTokens.read(String(idToken).split('.')[2]) ?? Number.NaN) ?? null;

const SIGN_IN = '/identitytoolkit.googleapis.com/v1';

export const chatDatabase = [
  memberRoute('GET', '/main/api/team/getFireBaseToken', (_, { userId }) => ({
    token: customTokens.issue(userId, HOUR),
  })),
  route('POST', `${SIGN_IN}/accounts:signInWithCustomToken`, ({ body }) => {
    const userId = customTokens.read(body.token);
    if (!userId) throw badRequest('INVALID_CUSTOM_TOKEN');
    return {
      idToken: idTokenOf(userId),
      refreshToken: refreshTokens.issue(userId, 30 * 24 * HOUR),
      expiresIn: '3600',
    };
  }),
  route('POST', `${SIGN_IN}/accounts:lookup`, ({ body }) => {
    const account = accountOf(body.idToken);
    if (!account) throw badRequest('INVALID_ID_TOKEN');
    return { users: [{ localId: String(account.userId) }] };
  }),
  route('POST', '/securetoken.googleapis.com/v1/token', ({ bytes }) => {
    const refreshToken = new URLSearchParams(bytes.toString()).get('refresh_token');
    const userId = refreshTokens.read(refreshToken);
    if (!userId) throw badRequest('INVALID_REFRESH_TOKEN');
    return { access_token: idTokenOf(userId), refresh_token: refreshToken, expires_in: '3600' };
  }),
];

interface Listen {
  path: string;
  bounds: Bounds;
  /** The value that the client was sent last, as JSON. */
  told?: string;
  tag?: number;
}

interface Talk {
  account: Account | null;
  listens: Map<string, Listen>;
  tell: (action: string, body: object) => void;
}

type Write = [path: string, value: unknown];

const data = seeded(() => ({ root: seedChats() }));
const talks = new Set<Talk>();

/** Everybody reads and writes their own organisation's branch alone. */
const mayUse = ({ account }: Talk, path: string) =>
  account !== null && decodeURIComponent(segmentsOf(path)[0] ?? '') === account.dbPointer.toLowerCase();

function tellChange({ tell }: Talk, listen: Listen): void {
  const value = within(readAt(data.now.root, listen.path), listen.bounds);
  const text = JSON.stringify(value);
  if (text === listen.told) return;
  listen.told = text;
  tell('d', { p: listen.path, d: value, t: listen.tag });
}

/** Clients may write { '.sv': 'timestamp' } in place of a time: the server fills in its own. */
const withTimes = (value: unknown) =>
  JSON.parse(JSON.stringify(value ?? null), (_, part) => (part?.['.sv'] === 'timestamp' ? Date.now() : part));

function store(writes: Write[]): void {
  for (const [path, value] of writes) data.now.root = writeAt(data.now.root, path, withTimes(value));
  for (const talk of talks) for (const listen of talk.listens.values()) tellChange(talk, listen);
}

/** Ends those listens that the account now signed in has no right to. */
function signIn(talk: Talk, account: Account | null): void {
  talk.account = account;
  for (const [key, { path }] of talk.listens) {
    if (mayUse(talk, path)) continue;
    talk.listens.delete(key);
    talk.tell('c', { p: path, q: JSON.parse(key)[1] });
  }
}

const boundsOf = ({ l, ep }: { l?: number; ep?: string } = {}): Bounds => ({ last: l, upTo: ep });
const children = (path: string, values: object): Write[] =>
  Object.entries(values).map(([key, value]) => [`${path}/${key}`, value]);

/** Speaks the database's protocol with one client, until it goes. */
export function talkWithDatabase(socket: WebSocket, { headers }: IncomingMessage): void {
  // Seeded messages name this server's own files as "{origin}/assets/…", as stored records do.
  const send = (message: object) =>
    socket.send(JSON.stringify(message).replaceAll('{origin}', `http://${headers.host}`));
  const tell = (action: string, body: object) => send({ t: 'd', d: { a: action, b: body } });
  const talk: Talk = { account: null, listens: new Map(), tell };
  let lastWrites: Write[] = [];
  talks.add(talk);

  /** The client's requests by the name of their action. What a handler returns is sent back as `d`. */
  const actions: Record<string, (body: any) => unknown> = {
    auth: ({ cred }) => signIn(talk, accountOf(cred)),
    unauth: () => signIn(talk, null),
    s: () => undefined,
    q: ({ p, q, t }) => {
      const listen = { path: p, bounds: boundsOf(q), tag: t };
      talk.listens.set(JSON.stringify([p, q]), listen);
      tellChange(talk, listen);
    },
    n: ({ p, q }) => talk.listens.delete(JSON.stringify([p, q])),
    g: ({ p, q }) => within(readAt(data.now.root, p), boundsOf(q)),
    p: ({ p, d }) => store([[p, d]]),
    m: ({ p, d }) => store(children(p, d)),
    o: ({ p, d }) => void lastWrites.push([p, d]),
    om: ({ p, d }) => void lastWrites.push(...children(p, d)),
    oc: ({ p }) => {
      lastWrites = lastWrites.filter(([path]) => !`${path}/`.startsWith(`${p}/`));
    },
  };

  const hear = (text: string) => {
    const { t, d } = JSON.parse(text);
    if (t === 'c') return send({ t: 'c', d: { t: 'o', d: null } });
    const act = actions[d.a];
    const isAllowed = d.b.p === undefined || mayUse(talk, d.b.p);
    if (act && isAllowed) send({ t: 'd', d: { r: d.r, b: { s: 'ok', d: act(d.b) ?? null } } });
    else send({ t: 'd', d: { r: d.r, b: { s: 'permission_denied', d: 'Permission denied' } } });
  };

  // A long message is announced by the number of its pieces; a lone 0 only keeps the connection open.
  let missing = 0;
  let pieces = '';
  socket.on('message', (message) => {
    const text = String(message);
    if (missing === 0 && /^\d{1,6}$/.test(text)) {
      missing = Number(text);
      return;
    }
    pieces += text;
    missing = Math.max(0, missing - 1);
    if (missing > 0) return;
    const whole = pieces;
    pieces = '';
    try {
      hear(whole);
    } catch {
      socket.close();
    }
  });
  socket.on('close', () => {
    talks.delete(talk);
    store(lastWrites);
  });
  send({ t: 'c', d: { t: 'h', d: { ts: Date.now(), v: '5', h: headers.host, s: crypto.randomUUID() } } });
}

import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { appFolder } from './appFolder.ts';
import { createControl } from './control.ts';
import { features } from './features/index.ts';
import { endMedia } from './features/mediaServer.ts';
import { badRequest, type Call, matchPath, notFound, Refusal, Reply, type Route } from './router.ts';
import { acceptSockets } from './sockets.ts';

interface ServerOptions {
  /** 0 takes any free port. */
  port?: number;
  /** The address to listen on. Without it, only this machine can connect. */
  host?: string;
  /** Adds the control API under /control/. */
  test?: boolean;
  /** Folder of a browser build to serve beside the API, so that both have one origin. */
  app?: string;
  log?: (line: string) => void;
}

export interface RunningServer {
  origin: string;
  port: number;
  close(): Promise<void>;
}

// Tokens, one-time codes and messages stay out of the log, and so does the query, which may hold one.
const SECRET_SEGMENT =
  /(\/(?:auth|validateOTP|otp-for-two-factor-auth)\/(?!v1\/)|\/channels\/publish\/(?:[^/]+\/){5})[^/]+/;
const API =
  /^\/(auth|main|live|live-web|svc|assets|web|control|identitytoolkit\.googleapis\.com|securetoken\.googleapis\.com)(\/|$)/;

export async function startServer(options: ServerOptions = {}): Promise<RunningServer> {
  const { port = 4100, host = '127.0.0.1', test = false, app, log } = options;
  const control = test ? createControl() : null;
  const routes = [...(control?.routes ?? []), ...features.flat()];
  const serveApp = app ? appFolder(app) : null;

  const answerAndLog = async (request: IncomingMessage, response: ServerResponse) => {
    const started = performance.now();
    const { pathname, searchParams } = new URL(request.url ?? '/', 'http://localhost');
    allowAnyOrigin(request, response);
    if (request.method === 'OPTIONS') {
      response.writeHead(204).end();
      return;
    }
    const call = await readCall(request, pathname, searchParams);
    const rule = control?.take(call);
    if (rule?.delay) await new Promise((resolve) => setTimeout(resolve, rule.delay));
    await rule?.released;
    if (rule?.drop) {
      control?.note(call, 0);
      request.socket.destroy();
      return;
    }
    const isForApp = serveApp && !API.test(pathname);
    const reply =
      rule?.reply ?? (await judge(call, () => (isForApp ? serveApp(call) : answer(routes, call))));
    control?.note(call, reply.status);
    send(call, reply, response);
    const shown = pathname.replace(SECRET_SEGMENT, '$1…');
    log?.(`${reply.status} ${call.method} ${shown} ${Math.round(performance.now() - started)} ms`);
  };
  const limits = {
    // Some requests carry long texts in their address or in a header.
    maxHeaderSize: 65_536,
    // Only clients close idle connections. Otherwise, one may send its next request just as this server closes.
    keepAliveTimeout: 0,
  };
  const server = createServer(limits, (request, response) => {
    // answerAndLog fails only if the connection was lost.
    answerAndLog(request, response).catch(() => response.destroy());
  });

  const endSockets = acceptSockets(server);

  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, host, resolve);
  });
  const taken = (server.address() as AddressInfo).port;
  return {
    origin: `http://localhost:${taken}`,
    port: taken,
    close: () =>
      new Promise((resolve) => {
        server.close(() => resolve());
        server.closeAllConnections();
        endSockets();
        endMedia();
      }),
  };
}

function allowAnyOrigin({ headers }: IncomingMessage, response: ServerResponse): void {
  // Set this even on replies to requests without an origin: otherwise, the browser takes such a reply, which
  // has no CORS headers, from its cache when code asks for the same picture.
  response.setHeader('Vary', 'Origin');
  if (!headers.origin) return;
  response.setHeader('Access-Control-Allow-Origin', headers.origin);
  response.setHeader('Access-Control-Expose-Headers', '*');
  const method = headers['access-control-request-method'];
  if (!method) return;
  response.setHeader('Access-Control-Allow-Methods', method);
  response.setHeader('Access-Control-Allow-Headers', headers['access-control-request-headers'] ?? '');
  response.setHeader('Access-Control-Max-Age', '7200');
}

async function readCall(request: IncomingMessage, path: string, query: URLSearchParams): Promise<Call> {
  const chunks: Buffer[] = [];
  for await (const chunk of request) chunks.push(chunk);
  const { headers, method = 'GET' } = request;
  const host = /^[\w.:[\]-]+$/.test(headers.host ?? '') ? headers.host : 'localhost';
  const bytes = Buffer.concat(chunks);
  return {
    method,
    path,
    query,
    headers,
    params: {},
    origin: `http://${host}`,
    address: request.socket.localAddress,
    bytes,
    get body() {
      try {
        return (bytes.length ? JSON.parse(bytes.toString()) : null) ?? {};
      } catch {
        throw badRequest('The request body is not JSON.');
      }
    },
  };
}

async function answer(routes: Route[], call: Call): Promise<unknown> {
  const method = call.method === 'HEAD' ? 'GET' : call.method;
  // The app asks the platform's modular back end for the same paths below /main/modular/.
  const path = call.path.replace(/^\/main\/+modular\//, '/main/');
  for (const route of routes) {
    const params = route.method === method ? matchPath(route.path, path) : null;
    if (params) return route.handle(Object.assign(call, { params }));
  }
  throw notFound(`${call.method} ${call.path}`);
}

/** Turns what a handler returns or throws into a reply. */
async function judge(call: Call, handle: () => unknown): Promise<Reply> {
  try {
    return asReply(await handle());
  } catch (error) {
    if (error instanceof Refusal) {
      return asReply({ errorCode: error.errorCode, message: error.message }, error.status);
    }
    console.error(`${call.method} ${call.path}`, error);
    return asReply({ errorCode: 'SERVER_ERROR', message: 'Something went wrong.' }, 500);
  }
}

function asReply(value: unknown, status = 200): Reply {
  if (value instanceof Reply) return value;
  return new Reply(
    status,
    'application/json; charset=utf-8',
    value === undefined ? '' : JSON.stringify(value),
  );
}

function send(call: Call, { status, type, content, headers }: Reply, response: ServerResponse): void {
  // Stored records name this server's own files as "{origin}/assets/…".
  const body =
    typeof content === 'string' ? Buffer.from(content.replaceAll('{origin}', call.origin)) : content;
  const range = status === 200 ? call.headers.range?.match(/^bytes=(\d+)-(\d*)$/) : null;
  const first = range ? Number(range[1]) : 0;
  const last = range?.[2] ? Math.min(Number(range[2]), body.length - 1) : body.length - 1;
  const isPart = Boolean(range) && first <= last;
  const sent = isPart ? body.subarray(first, last + 1) : body;
  response.writeHead(isPart ? 206 : status, {
    'Content-Type': type,
    'Content-Length': sent.length,
    'Cache-Control': 'no-store',
    'Accept-Ranges': 'bytes',
    ...(isPart ? { 'Content-Range': `bytes ${first}-${last}/${body.length}` } : {}),
    ...headers,
  });
  response.end(call.method === 'HEAD' ? undefined : sent);
}

import { deviceInfo } from '../../platform/device';
import { normalizeUrl } from '../../platform/normalizeUrl';
import { isWebPage } from '../lib/isWebPage';

export interface HttpRequest {
  url: string;
  method?: string;
  headers?: Record<string, string>;
  body?: string | FormData | Blob | null;
  signal?: AbortSignal;
  /** Milliseconds until an unanswered request counts as failed. */
  timeout?: number;
  cache?: RequestCache;
  /** A browser finishes the request even if its page is closed in the meantime. Small bodies only. */
  keepalive?: boolean;
  metadata?: { startTime: number };
}

export interface HttpReply {
  ok: boolean;
  status: number;
  statusText: string;
  text: string;
  /** The address that answered, after redirects. */
  url: string;
  headers: Headers;
  /** Throws when the body is not JSON. */
  json<T = unknown>(): T;
}

const TIMEOUT = 60_000;

/** Functions that get each request before it is sent. They return it, with or without changes. */
export const interceptors: ((request: HttpRequest) => HttpRequest)[] = [];

/** The part after "#" names the page that a link leads to. The address of a reply comes without it. */
const withFragment = (answering: string, asked: string) =>
  answering.includes('#') ? answering : answering + (/#.*/.exec(asked)?.[0] ?? '');

/**
 * Sends one request without adding anything to it. Rejects only when no reply arrived: with an `AbortError`
 * after a timeout or a stop, otherwise with a `TypeError`.
 */
export async function send(asked: HttpRequest): Promise<HttpReply> {
  const request = interceptors.reduce((passed, intercept) => intercept(passed), asked);
  const { url, method = 'GET', headers, body, signal, timeout = TIMEOUT, cache, keepalive } = request;
  const abort = new AbortController();
  const stop = () => abort.abort();
  const timer = setTimeout(stop, timeout);
  if (signal?.aborted) stop();
  signal?.addEventListener('abort', stop);
  try {
    const hasBody =
      method !== 'GET' && method !== 'HEAD' && body !== undefined && body !== null && body !== '';
    const reply = await fetch(deviceInfo.isBrowser ? url : normalizeUrl(url), {
      method,
      headers,
      body: hasBody ? body : undefined,
      signal: abort.signal,
      cache,
      keepalive,
    });
    // On phones, the text can begin with a byte order mark, which JSON does not allow.
    const text = (await reply.text()).replace(/^\uFEFF/, '');
    return {
      ok: reply.ok,
      status: reply.status,
      statusText: reply.statusText,
      text,
      url: withFragment(reply.url || url, url),
      headers: reply.headers,
      json: () => JSON.parse(text),
    };
  } catch (failure) {
    // On phones, all failures have the same name: set the one that browsers use.
    if (failure instanceof Error && failure.name === 'Error') {
      failure.name = abort.signal.aborted ? 'AbortError' : 'TypeError';
    }
    throw failure;
  } finally {
    clearTimeout(timer);
    signal?.removeEventListener('abort', stop);
  }
}

/** The failure of a request that was answered with a web page. */
export const PAGE_IN_PLACE = 'A web page came in place of the reply';

/**
 * For requests that no server answers with a web page. If one comes with a success status anyway, it is from
 * a proxy, a sign-on page or a Wi-Fi portal, and the request counts as one without a reply.
 */
export async function exceptPages(asked: Promise<HttpReply>): Promise<HttpReply> {
  const reply = await asked;
  const isPage = reply.headers.get('Content-Type')?.includes('html') && isWebPage(reply.text);
  if (reply.ok && isPage) throw new TypeError(PAGE_IN_PLACE);
  return reply;
}

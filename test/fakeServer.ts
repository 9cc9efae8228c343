import { afterEach, beforeEach, vi } from 'vitest';
import { provideNotices } from '../src/core/notices';
import { MicroServiceUtil } from '../src/core/services/MicroServiceUtil';
import { session } from '../src/core/session/session';

interface SentRequest {
  method: string;
  /** The address without its origin. */
  path: string;
  url: string;
  headers: Record<string, string>;
  body: any;
  /** The request may outlive the page. */
  keepalive: boolean;
}

/** The body of a reply: a text as it is, null for none, anything else as JSON. A promise is awaited first. */
type Answer = object | string | number | boolean | null | undefined;
type Rule = { part: string; answer: Answer | ((request: SentRequest) => Answer) };

const toResponse = async (answer: Answer): Promise<Response> => {
  const settled = await answer;
  if (settled instanceof Response) return settled;
  return new Response(typeof settled === 'string' ? settled : JSON.stringify(settled ?? undefined));
};

const readBody = (body: unknown) => {
  if (typeof body !== 'string') return body;
  try {
    return JSON.parse(body);
  } catch {
    return body;
  }
};

/**
 * Stands in for every server, the notices, the connection and the addresses of the main API and the
 * micro-services. Each test of the file starts afresh. Requests for which no answer was given get a 404.
 */
export function fakeServer(services: Record<string, string> = {}) {
  const server = {
    sent: [] as SentRequest[],
    rules: [] as Rule[],
    isOffline: false,
    showAlert: vi.fn(),
    showSnackbar: vi.fn(),
    /**
     * Answers requests whose address contains `part`; "" stands for all. The newest answer counts. The
     * returned function takes it back.
     */
    answer(part: string, answer: Rule['answer']) {
      const rule = { part, answer };
      server.rules.unshift(rule);
      return () => {
        server.rules = server.rules.filter((one) => one !== rule);
      };
    },
    refuse(part: string, status = 500, body: object | string = {}) {
      const text = typeof body === 'string' ? body : JSON.stringify(body);
      return server.answer(part, () => new Response(text, { status }));
    },
    /** Lets requests wait until the test calls the returned function with their answer. */
    hold(part: string) {
      let settle = (_: Response) => {};
      server.answer(
        part,
        new Promise<Response>((resolve) => {
          settle = resolve;
        }),
      );
      return async (answer: Answer = {}) => settle(await toResponse(answer));
    },
    /** The requests that arrived, as "POST api/module/enrol/5". */
    lines: () => server.sent.map(({ method, path }) => `${method} ${path}`),
    bodyOf: (part: string) => server.sent.findLast(({ path }) => path.includes(part))?.body,
  };

  beforeEach(() => {
    Object.assign(server, { sent: [], rules: [], isOffline: false });
    server.showAlert.mockReset();
    server.showSnackbar.mockReset();
    session.setOnlineStatus(true);
    session.setApiUrl({ apiUrl: 'https://api.test/' });
    MicroServiceUtil.setMicroServiceApis(services);
    provideNotices({ showAlert: server.showAlert, showSnackbar: server.showSnackbar });
    vi.stubGlobal('fetch', async (url: string, init: RequestInit = {}) => {
      const { pathname, search } = new URL(url);
      const request: SentRequest = {
        method: init.method ?? 'GET',
        path: `${pathname}${search}`.slice(1),
        url,
        headers: (init.headers ?? {}) as Record<string, string>,
        body: readBody(init.body),
        keepalive: init.keepalive === true,
      };
      server.sent.push(request);
      if (server.isOffline) throw new TypeError('Failed to fetch');
      const rule = server.rules.find(({ part }) => url.includes(part));
      if (!rule) return new Response('{}', { status: 404 });
      if (typeof rule.answer === 'function') return toResponse(rule.answer(request));
      // A copy: a body can be read only once, and the same answer may be needed again.
      return (await toResponse(rule.answer)).clone();
    });
  });
  // Only the notices end here. `fetch` stays replaced: a screen may still send something as it closes.
  afterEach(() => provideNotices(null));
  return server;
}

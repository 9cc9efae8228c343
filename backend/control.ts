import { type Call, matchPath, Reply, type Route, route } from './router.ts';
import { resetData } from './seeded.ts';

/** What happens to the requests that fit a rule. */
export interface Rule {
  /** Any method when absent. */
  method?: string;
  /** ":name" stands for one segment, a last "*" for the rest. */
  path: string;
  /** Answers with this status (and `body`) in place of the real answer. */
  status?: number;
  body?: unknown;
  /** Milliseconds to wait first. */
  delay?: number;
  /** Cuts the connection without an answer. */
  drop?: boolean;
  /** Lets requests wait until `/control/holds/…/release` is called with this name. */
  hold?: string;
  /** How many requests the rule is for; without it, all until the next reset. */
  times?: number;
}

export interface Received {
  method: string;
  path: string;
  query: Record<string, string>;
  headers: Record<string, any>;
  body: any;
  status: number;
}

function readBody({ bytes }: Call): unknown {
  const text = bytes.toString();
  try {
    return text ? JSON.parse(text) : null;
  } catch {
    return text;
  }
}

/** The requests that one rule holds back. */
interface Hold {
  arrival: PromiseWithResolvers<void>;
  end: PromiseWithResolvers<void>;
}

/** Routes with which tests make requests fail, wait or stay unanswered, read what arrived, and reset data. */
export function createControl() {
  let rules: Rule[] = [];
  let received: Received[] = [];
  const holds = new Map<string, Hold>();

  // The rule stays, and also answers requests that arrive after this.
  const release = (name: string) => holds.get(name)?.end.resolve();

  const routes: Route[] = [
    route('POST', '/control/rules', ({ body }) => {
      const rule = body as Rule;
      rules.push(rule);
      if (rule.hold) {
        holds.set(rule.hold, { arrival: Promise.withResolvers(), end: Promise.withResolvers() });
      }
    }),
    route('POST', '/control/holds/:name/release', ({ params }) => release(params.name)),
    route('POST', '/control/holds/:name/arrival', ({ params }) => holds.get(params.name)?.arrival.promise),
    route('GET', '/control/received', ({ query }) => {
      const path = query.get('path');
      return path ? received.filter((request) => matchPath(path, request.path)) : received;
    }),
    route('POST', '/control/reset', () => {
      for (const name of holds.keys()) release(name);
      holds.clear();
      rules = [];
      received = [];
      resetData();
    }),
  ];

  return {
    routes,

    take(
      call: Call,
    ): { reply?: Reply; delay?: number; drop?: boolean; released?: Promise<void> } | undefined {
      if (call.path.startsWith('/control/')) return undefined;
      const rule = rules.find(
        ({ method, path, times }) =>
          times !== 0 && (!method || method === call.method) && matchPath(path, call.path),
      );
      if (!rule) return undefined;
      if (rule.times) rule.times -= 1;
      const { status, body, delay, drop, hold } = rule;
      const held = hold ? holds.get(hold) : undefined;
      held?.arrival.resolve();
      const content = body ?? { errorCode: 'TEST', message: 'This request was told to fail.' };
      return {
        delay,
        drop,
        released: held?.end.promise,
        reply: status
          ? new Reply(
              status,
              'application/json',
              typeof content === 'string' ? content : JSON.stringify(content),
            )
          : undefined,
      };
    },

    note(call: Call, status: number): void {
      if (call.path.startsWith('/control/')) return;
      const { method, path, query, headers } = call;
      received.push({
        method,
        path,
        query: Object.fromEntries(query),
        headers,
        body: readBody(call),
        status,
      });
    },
  };
}

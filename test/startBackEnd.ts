import { fork } from 'node:child_process';
import { join } from 'node:path';
import type { Received, Rule } from '../backend/control';

/** The local back end as a test sees it. Paths are patterns: ":name" for one segment, a last "*" for the rest. */
export class BackEnd {
  readonly origin: string;
  readonly stop: () => void;

  constructor(origin: string, stop: () => void) {
    this.origin = origin;
    this.stop = stop;
  }

  private holds = 0;

  private async post(path: string, body: object = {}): Promise<void> {
    await fetch(`${this.origin}/control/${path}`, { method: 'POST', body: JSON.stringify(body) });
  }

  reset = () => this.post('reset');
  rule = (rule: Rule) => this.post('rules', rule);

  /** Makes requests to this path fail: `times` of them, or all until the next reset. */
  fail = (path: string, options: Partial<Rule> = {}) => this.rule({ path, status: 500, ...options });
  delay = (path: string, delay: number, options: Partial<Rule> = {}) =>
    this.rule({ path, delay, ...options });
  drop = (path: string, options: Partial<Rule> = {}) => this.rule({ path, drop: true, ...options });

  /** Lets requests to this path wait until the test calls `release`. `arrival` waits for the first of them. */
  async hold(path: string, options: Partial<Rule> = {}) {
    const name = `hold-${++this.holds}`;
    await this.rule({ path, hold: name, ...options });
    return {
      release: () => this.post(`holds/${name}/release`),
      arrival: () => this.post(`holds/${name}/arrival`),
    };
  }

  /** The requests to this path since the last reset. */
  async received(path: string): Promise<Received[]> {
    const reply = await fetch(`${this.origin}/control/received?path=${encodeURIComponent(path)}`);
    return reply.json() as Promise<Received[]>;
  }
}

/** Starts a back end on a free port, in a process that ends with this one. It can also serve a built app. */
export function startBackEnd(app?: string): Promise<BackEnd> {
  const options = ['--test', '--quiet', ...(app ? ['--app', app] : [])];
  const server = fork(join(__dirname, '../backend/main.ts'), options, {
    env: { ...process.env, PORT: '0', NODE_OPTIONS: '' },
    execArgv: [],
  });
  return new Promise((resolve, reject) => {
    server.once('message', ({ origin }: { origin: string }) =>
      resolve(new BackEnd(origin, () => void server.kill())),
    );
    server.once('exit', (code) => reject(new Error(`The local back end ended with ${code}`)));
  });
}

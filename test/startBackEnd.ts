import { fork } from 'node:child_process';
import { resolve } from 'node:path';

export interface BackEnd {
  origin: string;
  /** What arrived at a path since the last reset (":name" and "*" stand for segments). */
  received: (path: string) => Promise<{ method: string; body: any; headers: Record<string, string> }[]>;
  /** Fails, delays or drops requests: see backend/control.ts. */
  rule: (rule: Record<string, unknown>) => Promise<void>;
  reset: () => Promise<void>;
  stop: () => void;
}

/** The local back end on a port of its own, in a process of its own: it ends with the tests. */
export async function startBackEnd(): Promise<BackEnd> {
  const child = fork(resolve('backend/main.ts'), ['--test', '--quiet'], {
    env: { ...process.env, PORT: '0', NODE_OPTIONS: '' },
    execArgv: [],
  });
  const origin = await new Promise<string>((done, fail) => {
    child.once('message', (message: { origin: string }) => done(message.origin));
    child.once('exit', (code) => fail(new Error(`The back end ended with ${code}`)));
  });
  const post = async (path: string, body: unknown) => {
    await fetch(`${origin}/control/${path}`, { method: 'POST', body: JSON.stringify(body) });
  };
  return {
    origin,
    received: async (path) =>
      (await fetch(`${origin}/control/received?path=${encodeURIComponent(path)}`)).json(),
    rule: (rule) => post('rules', rule),
    reset: () => post('reset', {}),
    stop: () => void child.kill(),
  };
}

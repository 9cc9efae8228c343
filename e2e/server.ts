import { fork } from 'node:child_process';
import { join } from 'node:path';

export interface TestServer {
  origin: string;
  stop(): void;
}

/** The local back end, serving the built app as well, on a port of its own. It ends with this process. */
export function startTestServer(app = join(__dirname, '../dist/web')): Promise<TestServer> {
  const main = join(__dirname, '../backend/main.ts');
  const server = fork(main, ['--test', '--quiet', '--app', app], {
    env: { ...process.env, PORT: '0', NODE_OPTIONS: '' },
    execArgv: [],
  });
  return new Promise((resolve, reject) => {
    server.once('message', ({ origin }: { origin: string }) =>
      resolve({ origin, stop: () => server.kill() }),
    );
    server.once('exit', (code) =>
      reject(new Error(`The local back end ended (${code}). Was the app built?`)),
    );
  });
}

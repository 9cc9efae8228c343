// npm start: the local back end and the app, until Ctrl-C. With --phones also what phones load.
import { spawn } from 'node:child_process';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { networkInterfaces } from 'node:os';
import { join } from 'node:path';
import { cache, environment, install, root } from './project.mjs';

install();

const BACKEND_PORT = process.env.PORT ?? '4100';
const APP_PORT = process.env.APP_PORT ?? '8081';
const PHONES_PORT = process.env.PHONES_PORT ?? '8082';
const isForPhones = process.argv.includes('--phones');

// A phone on the same network reaches this machine by its address, not as "localhost".
const address =
  Object.values(networkInterfaces())
    .flat()
    .find((network) => network?.family === 'IPv4' && !network.internal)?.address ?? 'localhost';
const settings = { KORVAL_BACK_END: `http://${address}:${BACKEND_PORT}` };

const start = (command, args, env = {}) =>
  spawn(command, args, {
    cwd: root,
    env: { ...environment, ...settings, ...env },
    stdio: 'inherit',
    shell: process.platform === 'win32',
  });

/** Metro remembers the settings it has built in: with others than last time it starts afresh. */
function startForPhones() {
  const stamp = join(cache, 'start-settings.json');
  const asked = JSON.stringify(
    Object.entries({ ...process.env, ...settings }).filter(([key]) => key.startsWith('KORVAL_')),
  );
  const isSame = existsSync(stamp) && readFileSync(stamp, 'utf8') === asked;
  writeFileSync(stamp, asked);
  return start('expo', ['start', '--port', PHONES_PORT, ...(isSame ? [] : ['--clear'])], {
    EXPO_NO_DEPENDENCY_VALIDATION: '1',
  });
}

const children = [
  start('node', ['backend/main.ts'], { PORT: BACKEND_PORT, HOST: '0.0.0.0' }),
  start('vite', ['--host', '--port', APP_PORT, '--strictPort']),
  ...(isForPhones ? [startForPhones()] : []),
];

const stop = () => {
  for (const child of children) child.kill('SIGINT');
};
process.on('SIGINT', stop);
process.on('SIGTERM', stop);
for (const child of children) child.on('exit', stop);

const phones = isForPhones
  ? `open Expo Go on the same network and scan the code below; where its version does not
                  fit, make a development build: npx expo run:android, npx expo run:ios`
  : 'npm start -- --phones';

console.log(`
  Korval

  In a browser    http://localhost:${APP_PORT}
  On a phone      ${phones}
`);

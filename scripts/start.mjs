// npm start: the local back end and the app, until Ctrl-C.
import { spawn } from 'node:child_process';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { networkInterfaces } from 'node:os';
import { join } from 'node:path';
import { cache, environment, install, root } from './project.mjs';

install();

const BACKEND_PORT = process.env.PORT ?? '4100';
const APP_PORT = process.env.APP_PORT ?? '8081';

// A phone on the same network reaches this machine by its address, not as "localhost".
const address =
  Object.values(networkInterfaces())
    .flat()
    .find((network) => network?.family === 'IPv4' && !network.internal)?.address ?? 'localhost';
const settings = { KORVAL_BACK_END: `http://${address}:${BACKEND_PORT}` };

// The bundler remembers the settings it has built in: with others than last time it starts afresh.
const stamp = join(cache, 'start-settings.json');
const asked = JSON.stringify(
  Object.entries({ ...process.env, ...settings }).filter(([key]) => key.startsWith('KORVAL_')),
);
const isSame = existsSync(stamp) && readFileSync(stamp, 'utf8') === asked;
writeFileSync(stamp, asked);

const start = (command, args, env = {}) =>
  spawn(command, args, {
    cwd: root,
    env: { ...environment, ...settings, ...env },
    stdio: 'inherit',
    shell: process.platform === 'win32',
  });

const children = [
  start('node', ['backend/main.ts'], { PORT: BACKEND_PORT, HOST: '0.0.0.0' }),
  start('expo', ['start', '--port', APP_PORT, ...(isSame ? [] : ['--clear'])], {
    EXPO_NO_DEPENDENCY_VALIDATION: '1',
  }),
];

const stop = () => {
  for (const child of children) child.kill('SIGINT');
};
process.on('SIGINT', stop);
process.on('SIGTERM', stop);
for (const child of children) child.on('exit', stop);

console.log(`
  Korval

  In a browser    http://localhost:${APP_PORT}
  On a phone      open Expo Go on the same network and scan the code below; where its version does not
                  fit, make a development build: npx expo run:android, npx expo run:ios
`);

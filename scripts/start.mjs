// npm start: the local back end and the app, until Ctrl-C. With --phones also what phones load.
import { fork, spawn } from 'node:child_process';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { networkInterfaces } from 'node:os';
import { join } from 'node:path';
import { findBarrier } from './ports.mjs';
import { cache, environment, findNode, install, root } from './project.mjs';
import { restartOnChange } from './restartOnChange.mjs';

await install();

const { PORT = '4100', APP_PORT = '8081', PHONES_PORT = '8082' } = process.env;
const isForPhones = process.argv.includes('--phones');
const isVerbose = process.argv.includes('--verbose');

const barrier = await findBarrier({ APP_PORT, PORT, ...(isForPhones && { PHONES_PORT }) });
if (barrier) {
  console.error(`\n${barrier}\n`);
  process.exit(1);
}

// Phones reach this machine by its address in the network. Without --phones, the back end stays closed to the
// network: everybody knows the accounts' passwords.
const address =
  (isForPhones &&
    Object.values(networkInterfaces())
      .flat()
      .find((network) => network?.family === 'IPv4' && !network.internal)?.address) ||
  'localhost';
const settings = { KORVAL_BACK_END: `http://${address}:${PORT}` };
const appAddress = `http://localhost:${APP_PORT}`;

const start = (command, args, env = {}) =>
  spawn(command, args, {
    cwd: root,
    env: { ...environment, ...settings, ...env },
    stdio: 'inherit',
    shell: process.platform === 'win32',
  });

/** Restarts the back end whenever its files change. It gets its tokens back, so people stay signed in. */
function startBackEnd(onAnswer) {
  let heldTokens = {};
  const begin = () =>
    fork(join(root, 'backend/main.ts'), ['--watched', ...(isVerbose ? [] : ['--quiet'])], {
      cwd: root,
      env: {
        ...environment,
        ...settings,
        PORT,
        APP_ADDRESS: appAddress,
        HOST: isForPhones ? '0.0.0.0' : '127.0.0.1',
        // Halves the time of a restart.
        NODE_COMPILE_CACHE: join(cache, 'backend'),
      },
      execPath: findNode(),
    }).on('message', function ({ isStarting, tokens, origin, ...answer }) {
      if (isStarting) this.send(heldTokens);
      if (tokens) heldTokens = tokens;
      if (origin) onAnswer(answer);
    });
  return restartOnChange(begin, join(root, 'backend'));
}

/** Metro caches the settings that it has built in: clear the cache when they have changed. */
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

const children = [];
let isStopped = false;
function stop() {
  isStopped = true;
  for (const child of children) child.kill('SIGINT');
}
/** These programs end by themselves only when they fail: then the others are stopped, too. */
function follow(child) {
  children.push(child);
  child.on('exit', () => {
    if (!isStopped) process.exitCode = 1;
    stop();
  });
}
// Also on "exit", after an error in this script: programs that kept running would block the ports.
for (const end of ['SIGINT', 'SIGTERM', 'SIGHUP', 'exit']) process.on(end, stop);

async function appAnswers() {
  while (!isStopped) {
    const reply = await fetch(appAddress).catch(() => null);
    if (reply?.ok) return;
    await new Promise((resolve) => setTimeout(resolve, 100));
  }
}

const backEndAnswers = new Promise((resolve) => children.push(startBackEnd(resolve)));
// --bypass-lock: several apps may run at a time, each on a port of its own.
const options = ['--strictPort', '--bypass-lock', ...(isForPhones ? ['--host'] : [])];
follow(start('vite', ['--port', APP_PORT, ...options]));

const onPhones = isForPhones
  ? `open Expo Go on the same network and scan the code below. If its version doesn't
                  fit, write KORVAL_BACK_END=${settings.KORVAL_BACK_END} into the file .env,
                  then make a development build: npx expo run:android or npx expo run:ios`
  : 'npm start -- --phones';

// The addresses are printed once both servers answer.
Promise.all([backEndAnswers, appAnswers()]).then(([{ accounts, password }]) => {
  if (isStopped) return;
  console.log(`
  Korval

  Sign in with the password ${password} as
${accounts.map(({ userName, role }) => `    ${userName.padEnd(14)}${role}`).join('\n')}
    others        in backend/data/accounts.ts

  On a phone      ${onPhones}
  In a browser    ${appAddress}
`);
  if (isForPhones) follow(startForPhones());
});

// Shared by the project's commands. Only Node's own modules: it runs before anything is installed.
import { fork, spawn, spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { findBrowser } from './findBrowser.mjs';

export const root = fileURLToPath(new URL('..', import.meta.url));
export const cache = join(root, '.cache');
mkdirSync(cache, { recursive: true });

const binaries = [join(root, 'node_modules', '.bin'), join(root, 'node_modules', 'node', 'bin')];
/**
 * The project's own Node.js. If npm runs no install scripts, that package is empty, and the machine's Node.js
 * is used.
 */
export const findNode = () =>
  ['node', 'node.exe'].map((name) => join(binaries[1], name)).find(existsSync) ?? process.execPath;

export const environment = {
  ...process.env,
  PATH: [...binaries, process.env.PATH].join(delimiter),
  EXPO_NO_TELEMETRY: '1',
  // The file .env has settings for a company's own phone builds: these commands ignore it.
  EXPO_NO_DOTENV: '1',
  VITE_CONFIG_NATIVE_IGNORE_WARNING: 'true',
};

const endWith = (...lines) => {
  console.error(lines.join('\n'));
  process.exit(1);
};

/** Installs the packages if the lock file has changed since the last time. */
export async function install() {
  await installPackages();
  // The back end is TypeScript, which Node.js has to run without a build.
  if (findNode() === process.execPath && !process.features.typescript) {
    endWith(
      `npm ran no install scripts, so Korval's own Node.js is missing, and ${process.version} can't take its place:`,
      'install Node.js 24, or allow the scripts: npm config set ignore-scripts false, and delete node_modules.',
    );
  }
}

/** Ends the command if Node.js is too old: npm would leave out packages that a build needs. */
function checkVersion() {
  const [major, minor] = process.versions.node.split('.').map(Number);
  const isKnown = major === 20 ? minor >= 19 : major === 22 ? minor >= 12 : major > 22;
  if (!isKnown) {
    endWith(
      `Korval needs Node.js 20.19 or later, 22.12 or later, or a newer one: this is ${process.version}.`,
    );
  }
}

async function installPackages() {
  const hash = createHash('sha256')
    .update(readFileSync(join(root, 'package-lock.json')))
    .digest('hex');
  const stamp = join(root, 'node_modules', '.korval-lock');
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === hash) return;
  checkVersion();
  console.log('Installing packages …');
  const isWindows = process.platform === 'win32';
  // npm continues after Ctrl-C and would disturb the next install: kill it and everything that it started.
  const npm = spawn('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'], {
    cwd: root,
    stdio: ['ignore', 'inherit', 'inherit'],
    shell: isWindows,
    detached: !isWindows,
  });
  const breakOff = () => {
    if (isWindows) spawnSync('taskkill', ['/pid', String(npm.pid), '/t', '/f']);
    else process.kill(-npm.pid, 'SIGKILL');
    console.log('\nThe packages aren’t complete: the next start installs them again.');
    process.exit(130);
  };
  const signals = ['SIGINT', 'SIGTERM', 'SIGHUP'];
  for (const signal of signals) process.on(signal, breakOff);
  const code = await new Promise((resolve) => {
    npm.on('error', resolve);
    npm.on('exit', resolve);
  });
  for (const signal of signals) process.off(signal, breakOff);
  if (code !== 0) endWith('The packages could not be installed: see the lines above.');
  writeFileSync(stamp, hash);
}

/** Runs a command to its end. Returns its exit code and, with `collect`, what it printed. */
export function run(command, args, { env = {}, collect = false, cwd = root } = {}) {
  return new Promise((resolve) => {
    const child = spawn(command, args, {
      cwd,
      env: { ...environment, ...env },
      stdio: ['ignore', collect ? 'pipe' : 'inherit', collect ? 'pipe' : 'inherit'],
      shell: process.platform === 'win32',
    });
    let output = '';
    child.stdout?.on('data', (data) => (output += data));
    child.stderr?.on('data', (data) => (output += data));
    child.on('error', (error) => resolve({ code: 1, output: String(error) }));
    child.on('close', (code) => resolve({ code: code ?? 1, output }));
  });
}

const endUnlessBuilt = ({ code, output }) => {
  if (code === 0) return;
  console.log(output.slice(-10_000));
  process.exit(1);
};

/** Builds the app for the browser. A build that fails ends the command. */
export async function buildForBrowser(output, env, ...options) {
  endUnlessBuilt(await run('vite', ['build', '--outDir', output, ...options], { collect: true, env }));
}

/** Builds another project for browsers, as Expo does by default. */
export async function exportForBrowser(output, cwd) {
  const args = ['export', '-p', 'web', '--output-dir', join(root, output)];
  endUnlessBuilt(await run('expo', args, { cwd, collect: true, env: { EXPO_OFFLINE: '1', CI: '1' } }));
}

/** Starts a local back end with fresh data, which also serves a built app where one is given. */
export async function serve(folder) {
  const app = folder ? ['--app', join(root, folder)] : [];
  const server = fork(join(root, 'backend', 'main.ts'), ['--test', '--quiet', ...app], {
    env: { ...environment, PORT: '0' },
    execPath: findNode(),
  });
  const { origin } = await new Promise((resolve) => server.once('message', resolve));
  return { origin, folder, stop: () => server.kill() };
}

/** A browser for the tests: one that is installed or, where this user may install it, Debian's Chromium. */
export async function ensureBrowser() {
  const found = findBrowser();
  if (found) return found;
  const mayInstall = process.getuid?.() === 0 && existsSync('/usr/bin/apt-get');
  if (mayInstall) {
    console.log('Installing a browser for the tests …');
    await run('apt-get', ['update', '-qq'], { collect: true });
    await run(
      'apt-get',
      ['install', '-y', '-qq', '--no-install-recommends', 'chromium', 'fonts-liberation'],
      {
        collect: true,
        env: { DEBIAN_FRONTEND: 'noninteractive' },
      },
    );
  }
  return findBrowser();
}

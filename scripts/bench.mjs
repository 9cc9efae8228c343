// npm run bench: the app beside the barest app with the same navigators. It prints; it fails nothing.
import { statSync } from 'node:fs';
import { join } from 'node:path';
import { buildForBrowser, ensureBrowser, install, root, serve } from './project.mjs';

const ROUNDS = 5;
const median = (numbers) => [...numbers].sort((a, b) => a - b)[Math.floor(numbers.length / 2)];

install();
await buildForBrowser('dist/web');
await buildForBrowser('dist/bench', join(root, 'bench'));

const { chromium } = await import('@playwright/test');
const browser = await chromium.launch({ executablePath: await ensureBrowser() });

/** What it took until now: scripts loaded, main thread busy, memory after a collection. */
async function read(cdp, bytes) {
  await cdp.send('HeapProfiler.collectGarbage');
  const { metrics } = await cdp.send('Performance.getMetrics');
  const value = (name) => metrics.find((metric) => metric.name === name).value;
  return {
    script: bytes.total / 1024,
    busy: value('TaskDuration') * 1000,
    memory: value('JSHeapUsedSize') / 1048576,
  };
}

async function open({ origin, folder }, steps, query = '') {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } });
  const page = await context.newPage();
  const cdp = await context.newCDPSession(page);
  await cdp.send('Performance.enable');
  const bytes = { total: 0 };
  page.on('response', (response) => {
    const { pathname } = new URL(response.url());
    // The browser forgets what it has run: the file says how long it was.
    if (pathname.endsWith('.js')) bytes.total += statSync(join(root, folder, pathname)).size;
  });
  let lastRequest = 0;
  page.on('request', () => {
    lastRequest = Date.now();
  });
  const quiet = async () => {
    while (Date.now() - lastRequest < 300) await page.waitForTimeout(50);
  };
  await page.goto(origin + query);
  const results = {};
  for (const [name, reach] of Object.entries(steps)) {
    await reach(page, quiet);
    results[name] = await read(cdp, bytes);
  }
  await context.close();
  return results;
}

const app = {
  'login form': (page) => page.locator('input[type=password]').waitFor(),
  'home screen': async (page, quiet) => {
    await page.locator('input:not([type=password])').first().fill('mila');
    await page.locator('input[type=password]').fill('Learn-1234');
    await page.locator('input[type=password]').press('Enter');
    await page.waitForURL('**/HomeTabTrigger');
    await page.getByTestId('header-menu').first().waitFor();
    await quiet();
  },
};
const barest = {
  'login form': (page) => page.getByTestId('bare-login').waitFor(),
  'home screen': async (page) => {
    await page.getByTestId('bare-sign-in').click();
    await page.getByTestId('bare-home').first().waitFor();
  },
};
const list = { list: (page) => page.getByTestId('module-row').nth(5).waitFor() };

const servers = { app: await serve('dist/web'), bare: await serve('dist/bench') };
const rounds = [];
for (let round = 0; round < ROUNDS; round++) {
  rounds.push({
    app: await open(servers.app, app),
    bare: await open(servers.bare, barest),
    short: await open(servers.app, list, '/?link=korval://list-50'),
    long: await open(servers.app, list, '/?link=korval://list-5000'),
  });
}

const units = { script: 'KB of JavaScript', busy: 'ms of main thread', memory: 'MB of memory' };
const print = (title, first, second, step, otherStep = step) => {
  console.log(`\n${title}`);
  for (const [key, unit] of Object.entries(units)) {
    const one = median(rounds.map((round) => round[first][step][key]));
    const other = median(rounds.map((round) => round[second][otherStep][key]));
    console.log(
      `  ${one.toFixed(0).padStart(6)} against ${other.toFixed(0).padStart(6)} ${unit}: ${(one / other).toFixed(2)} times`,
    );
  }
};
print('Until the login form, the app against the barest one (aim: 1.25 times)', 'app', 'bare', 'login form');
print('Until the home screen (aim: 1.6 times)', 'app', 'bare', 'home screen');
print('A list of 5,000 rows against one of 50', 'long', 'short', 'list');

for (const server of Object.values(servers)) server.stop();
await browser.close();

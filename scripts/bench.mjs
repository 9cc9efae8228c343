// npm run bench: compares the app with the barest app that has the same navigators. It only prints.
import { statSync } from 'node:fs';
import { join } from 'node:path';
import { buildForBrowser, ensureBrowser, exportForBrowser, install, root, serve } from './project.mjs';

const ROUNDS = 5;
// A fast mobile connection, and a processor four times slower than this one.
const CONNECTION = { offline: false, latency: 165, downloadThroughput: 1_012_500, uploadThroughput: 168_750 };
const SLOWDOWN = 4;

const median = (numbers) => [...numbers].sort((a, b) => a - b)[Math.floor(numbers.length / 2)];

await install();
await buildForBrowser('dist/web');
await exportForBrowser('dist/bench', join(root, 'bench'));

const { chromium } = await import('@playwright/test');
const browser = await chromium.launch({ executablePath: await ensureBrowser() });

/** What the page has used so far: size of scripts, main thread's time, memory after garbage collection. */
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
  // The thread's own time: the clock's would grow with whatever else the machine does.
  await cdp.send('Performance.enable', { timeDomain: 'threadTicks' });
  const bytes = { total: 0 };
  page.on('response', (response) => {
    const { pathname } = new URL(response.url());
    // The size comes from the file, since the browser doesn't keep the text of scripts.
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

/** How long somebody on a slower phone waits for the form. */
async function wait({ origin }, reach) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } });
  const page = await context.newPage();
  const cdp = await context.newCDPSession(page);
  await cdp.send('Network.enable');
  await cdp.send('Network.emulateNetworkConditions', CONNECTION);
  await cdp.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  await page.goto(origin, { waitUntil: 'commit' });
  await reach(page);
  // evaluate() is answered only once the main thread is free: that time counts, too.
  const waited = await page.evaluate(() => performance.now());
  await context.close();
  return { form: { waited } };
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
    slowApp: await wait(servers.app, app['login form']),
    slowBare: await wait(servers.bare, barest['login form']),
  });
}

const units = {
  script: 'KB of JavaScript',
  busy: 'ms of main thread',
  memory: 'MB of memory',
  waited: 'ms of waiting',
};
const print = (title, first, second, step, aims = {}) => {
  console.log(`\n${title}`);
  for (const key of Object.keys(rounds[0][first][step])) {
    const one = median(rounds.map((round) => round[first][step][key]));
    const other = median(rounds.map((round) => round[second][step][key]));
    const aim = aims[key] ? ` (aim: ${aims[key].toFixed(1)})` : '';
    const figures = `${one.toFixed(0).padStart(6)} against ${other.toFixed(0).padStart(6)} ${units[key]}`;
    console.log(`  ${figures}: ${(one / other).toFixed(2)} times${aim}`);
  }
};
print('Until the login form, the app against the barest one', 'app', 'bare', 'login form', {
  script: 1,
  busy: 1.4,
});
print('Until the home screen', 'app', 'bare', 'home screen', { script: 1.5, busy: 2 });
print(
  'Until the form can be used on a slower phone (by the clock: only a quiet machine tells)',
  'slowApp',
  'slowBare',
  'form',
  {
    waited: 1.1,
  },
);
print('A list of 5,000 rows against one of 50', 'long', 'short', 'list');

for (const server of Object.values(servers)) server.stop();
await browser.close();

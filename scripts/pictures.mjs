// npm run pictures: takes the README's pictures, on the way from signing in to the points for a module.
import { mkdirSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { buildForBrowser, ensureBrowser, install, root, serve } from './project.mjs';

/** "Blade repair from the ground up": one document of seven pages, paid from the wallet. */
const MODULE = { moduleId: 1401, activityId: 140101, pages: 7 };
const folder = join(root, 'docs', 'pictures');

await install();
await buildForBrowser('dist/web');
const { origin, stop } = await serve('dist/web');
const { chromium } = await import('@playwright/test');
const browser = await chromium.launch({ executablePath: await ensureBrowser() });
const page = await browser.newPage({ viewport: { width: 390, height: 844 }, deviceScaleFactor: 1.5 });
mkdirSync(folder, { recursive: true });

const button = (name) => page.getByRole('button', { name, exact: true });

async function take(name) {
  // Wait only for a while: the channels of live classes can keep the network busy forever.
  await page.waitForLoadState('networkidle', { timeout: 5000 }).catch(() => undefined);
  // Wait until everything has faded in.
  await page.waitForTimeout(1500);
  const path = join(folder, `${name}.png`);
  await page.screenshot({ path });
  console.log(`docs/pictures/${name}.png: ${Math.round(statSync(path).size / 1024)} KB`);
}

try {
  await page.goto(origin);
  await page.locator('input[type=password]').waitFor();
  await take('sign-in');

  await page.locator('input:not([type=password])').first().fill('mila');
  await page.locator('input[type=password]').fill('Learn-1234');
  await page.locator('input[type=password]').press('Enter');
  await page.getByText('Enrolled Modules').waitFor();
  await page.getByText('Enrolled', { exact: true }).first().waitFor();
  await take('home');

  const notice = { eventType: '15', eventData: JSON.stringify({ moduleId: MODULE.moduleId }) };
  await page.evaluate(
    (data) => window.postMessage({ type: 'korval:push', event: 'opened', data }, window.location.origin),
    notice,
  );
  await button('Enroll now').waitFor();
  await take('module');

  await button('Enroll now').click();
  await button('Enroll').click();
  await button('Learn now').click();
  const row = page.getByTestId(`activity-${MODULE.activityId}`);
  await row.waitFor();
  await take('activities');

  // The click may find nothing: after a while, the activity starts by itself.
  await row.click({ timeout: 2000 }).catch(() => undefined);
  const note = page.getByTestId('activity-info-done');
  await note.click();
  await note.waitFor({ state: 'detached' });
  await take('document');

  await page.mouse.move(200, 400);
  const turnTo = async (number) => {
    await page.mouse.wheel(0, 200);
    await page
      .getByTestId('carousel-thumb')
      .filter({ hasText: String(number) })
      .waitFor();
  };
  for (let number = 2; number <= MODULE.pages; number++) await turnTo(number);
  await page.getByTestId('activity-next').click();
  await page.getByTestId('early-completion-continue').click();
  await page.getByText('Points earned').waitFor();
  await take('points');
} finally {
  await browser.close();
  stop();
}

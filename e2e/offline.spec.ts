import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { Page } from '@playwright/test';
import { expect, test } from './fixtures';

/** Cuts off only the servers: the page itself stays within reach, as an app on a phone does. */
async function setOnline(page: Page, isOnline: boolean) {
  const servers = /\/(main|svc|auth)\//;
  if (isOnline) await page.unroute(servers);
  else await page.route(servers, (route) => route.abort());
  await page.evaluate((isNow) => {
    localStorage.setItem('test:offline', isNow ? '' : '1');
    window.dispatchEvent(new Event(isNow ? 'online' : 'offline'));
  }, isOnline);
}

test('what was learned offline arrives after a start without a network', async ({ app, page, backEnd }) => {
  // Slow: the app waits until the connection has come back for good.
  test.slow();
  await page.addInitScript(() =>
    Object.defineProperty(navigator, 'onLine', { get: () => !localStorage.getItem('test:offline') }),
  );
  await app.enter();
  await app.follow('MODULE_REMINDER', { entityId: 4112 });
  await page.getByTestId('module-launch').click();
  const row = page.getByTestId('activity-411201');
  await row.click();
  await page.getByTestId('activity-info-done').click();
  const pages = Number((await page.getByText(/^1 \/ \d$/).textContent())?.slice(-1));
  await app.turnPages(1, pages);

  await setOnline(page, false);
  await expect(page.getByText('Show downloads')).toBeVisible();
  await page.getByTestId('activity-next').click();
  await page.getByTestId('early-completion-continue').click();
  await app.goBack();
  await expect(row).toContainText('Completed');

  await app.open();
  await expect(page).toHaveURL(/OfflineView/);
  await setOnline(page, true);
  await page.getByText('Go online').click();
  await expect(page).toHaveURL(/HomeTabTrigger/);
  const saves = async () => {
    const received = await backEnd.received('/main/api/activity/updateAnalytics');
    return received.map(({ status }) => status);
  };
  await expect.poll(saves, { timeout: 20_000 }).toContain(200);
});

test('a notification opens its page after a start without a network, once there is one', async ({
  app,
  page,
}) => {
  await page.addInitScript(() =>
    Object.defineProperty(navigator, 'onLine', { get: () => !localStorage.getItem('test:offline') }),
  );
  await app.enter('kofi');
  await setOnline(page, false);
  await app.open();
  await expect(page).toHaveURL(/OfflineView/);
  await setOnline(page, true);
  await app.follow('MODULE_ASSIGNED', { eventData: { moduleId: 1307 } });
  await expect(page.getByRole('button', { name: 'Learn now' })).toBeVisible();
  await app.goBack();
  await expect(page).toHaveURL(/HomeTabTrigger/);
});

test('Back from the downloads does not lead into the pages that were left for them', async ({
  app,
  page,
}) => {
  await page.addInitScript(() =>
    Object.defineProperty(navigator, 'onLine', { get: () => !localStorage.getItem('test:offline') }),
  );
  await app.enter();
  await page.evaluate(() => window.korvalScreens!.open('LEADERBOARD_RULE_BOOK'));
  await expect(page).toHaveURL(/RuleBook/i);
  await setOnline(page, false);
  await page.getByText('Show downloads').click();
  await expect(page).toHaveURL(/OfflineView/);
  await page.goBack();
  await expect(page).not.toHaveURL(/HomeTabTrigger|RuleBook/i);
});

test('a downloaded module opens without a network', async ({ app, page }) => {
  test.slow();
  await page.addInitScript(() =>
    Object.defineProperty(navigator, 'onLine', { get: () => !localStorage.getItem('test:offline') }),
  );
  await app.enter('kofi');
  await app.follow('MODULE_ASSIGNED', { eventData: { moduleId: 1307 } });
  await page.getByRole('button', { name: 'Learn now' }).click();
  await page.getByTestId('module-download').click();
  await expect(page.getByText('is now available offline')).toBeVisible();

  await setOnline(page, false);
  await app.open();
  await page.getByText('When the weather turns').click();
  await page.getByTestId('activity-130703').click();
  await page.getByRole('button', { name: 'Start now' }).click();
  await expect(page.getByText('Thunder, far away. What now?')).toBeVisible();
});

/** Serves the app from another origin than that of its servers, as everywhere but in these tests. */
async function serveApart(origin: string) {
  const server = createServer(async ({ url }, response) => {
    const reply = await fetch(origin + url);
    response.writeHead(reply.status, { 'Content-Type': reply.headers.get('Content-Type') ?? '' });
    response.end(Buffer.from(await reply.arrayBuffer()));
  });
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  return { address: `http://localhost:${(server.address() as AddressInfo).port}`, server };
}

test('a module is downloaded together with pictures that its page has already shown', async ({
  app,
  page,
  backEnd,
}) => {
  test.slow();
  const { address, server } = await serveApart(backEnd.origin);
  const failed: string[] = [];
  page.on('requestfailed', (request) => failed.push(request.url()));
  await page.goto(address);
  await app.signIn('kofi');
  await expect(page).toHaveURL(/HomeTabTrigger/);
  await app.follow('MODULE_ASSIGNED', { eventData: { moduleId: 1307 } });
  await page.getByRole('button', { name: 'Learn now' }).click();
  failed.length = 0;
  await page.getByTestId('module-download').click();
  await expect(page.getByText('is now available offline')).toBeVisible({ timeout: 30_000 });
  expect(failed).toEqual([]);
  server.close();
});

test('activities open and close even if the offline database can’t be loaded', async ({ app, page }) => {
  await page.addInitScript(() =>
    Object.defineProperty(navigator, 'onLine', { get: () => !localStorage.getItem('test:offline') }),
  );
  await page.context().route(/\/worker/, (route) => route.abort());
  await app.enter();
  await app.follow('MODULE_REMINDER', { entityId: 1701 });
  await page.getByTestId('activity-170101').click();
  await page.getByTestId('activity-info-done').click();
  // The document saves when the connection changes, and is left only after that.
  await setOnline(page, false);
  await expect(page.getByText('Show downloads')).toBeVisible();
  await setOnline(page, true);
  await page.getByTestId('activity-back').click();
  await page.getByTestId('activity-170102').click();
  await page.getByTestId('quiz-close').click();
});

import { expect, test } from './fixtures';

test('the built app opens and shows something', async ({ app, page }) => {
  const failures: string[] = [];
  page.on('pageerror', (error) => failures.push(error.message));
  await app.open();
  await expect(page.locator('#root')).toHaveText(/\S/);
  await app.screenshot('start');
  expect(failures).toEqual([]);
});

for (const link of ['nonsense', 'https://%zz/%E0%A4%A', 'korval://appswitch/broken']) {
  test(`starts with the unreadable link ${link}`, async ({ app, page }) => {
    await app.open({}, link);
    await app.signIn();
    await expect(page).toHaveURL(/HomeTabTrigger/);
  });
}

test('starts when nothing that it has stored can be read', async ({ app, page }) => {
  await app.enter();
  await page.evaluate(() => {
    for (const key of Object.keys(localStorage)) localStorage.setItem(key, 'broken');
  });
  await page.reload();
  await app.signIn();
  await expect(page).toHaveURL(/HomeTabTrigger/);
});

test('starts without a network, and signs in as soon as there is one', async ({ app, backEnd, page }) => {
  const away = ['/auth/*', '/main/*', '/svc/*', '/assets/clientcontents/*'];
  for (const path of away) await backEnd.drop(path);
  await page.addInitScript(() => {
    Object.defineProperty(navigator, 'onLine', { configurable: true, get: () => window.name === 'online' });
  });
  await app.open();
  await app.signIn();
  await page.getByTestId('alert').getByText('Ok').click();
  await expect(page.getByTestId('alert')).toBeHidden();

  await backEnd.reset();
  await page.evaluate(() => {
    window.name = 'online';
    window.dispatchEvent(new Event('online'));
  });
  await page.getByTestId('login-button').click();
  await expect(page).toHaveURL(/HomeTabTrigger/);
});

test('an outdated page loads the new version on “Try again”, once the server has it', async ({
  app,
  page,
}) => {
  await app.enter();
  const scripts = '**/app/*.js';
  await page.route(scripts, (route) => route.fulfill({ status: 404 }));
  test.slow();
  let starts = 0;
  page.on('load', () => starts++);

  await page.getByTestId('header-calendar').click();
  const asksServer = page.waitForResponse((reply) => reply.request().method() === 'HEAD');
  const retry = page.getByRole('button', { name: 'Try again' });
  await retry.click();
  await asksServer;
  await expect(retry).toBeVisible();
  expect(starts).toBe(0);

  await page.unroute(scripts);
  await retry.click();
  await expect.poll(() => starts).toBe(1);
  await expect(page).toHaveURL(/HomeTabTrigger/);
  await page.getByTestId('header-calendar').click();
  await expect(page.getByTestId('calendar-knob')).toBeVisible();
});

test('the page reloads by itself if the app’s first script was missing', async ({ app, page }) => {
  const firstScript = '**/app/index-*.js';
  await page.route(firstScript, (route) => route.fulfill({ status: 404 }));
  await page.clock.install();
  await app.open();
  await page.unroute(firstScript);
  await page.clock.fastForward('00:10');
  await app.signIn();
  await expect(page).toHaveURL(/HomeTabTrigger/);
});

test('the page stays when a script fails that a browser’s extension has added', async ({ app, page }) => {
  await page.clock.install();
  await app.enter();
  let starts = 0;
  page.on('load', () => starts++);
  await page.evaluate(() => {
    const script = document.createElement('script');
    Object.assign(script, { type: 'module', src: 'chrome-extension://abcdefghijklmnop/page.js' });
    return new Promise((resolve) => {
      script.onerror = resolve;
      document.head.append(script);
    });
  });
  await page.clock.fastForward('00:10');
  await page.getByTestId('header-calendar').click();
  await expect(page.getByTestId('calendar-knob')).toBeVisible();
  expect(starts).toBe(0);
});

test('after a release, dead buttons and pages of an open tab offer the new version at once', async ({
  app,
  page,
}) => {
  await app.enter();
  // As if the tab had been opened with an older version, whose other files are gone.
  await page.evaluate(() => {
    document.querySelector<HTMLScriptElement>('script[type=module]')!.src = '/app/older.js';
  });
  const scripts = '**/app/*.js';
  await page.route(scripts, (route) => route.fulfill({ status: 404 }));
  const update = page.getByRole('button', { name: 'Update now' });
  await page.getByTestId('header-scan').click();
  await expect(page.getByTestId('snackbar').filter({ has: update })).toBeVisible();
  await page.getByTestId('header-calendar').click();
  await page.unroute(scripts);
  await update.first().click();
  await expect(page).toHaveURL(/HomeTabTrigger/);
  await page.getByTestId('header-scan').click();
  await expect(page.getByTestId('appModal')).toBeVisible();
});

test('an open login page lets people in after a new version has come', async ({ app, page }) => {
  await app.open();
  await expect(page.locator('input[type=password]')).toBeVisible();
  const scripts = '**/app/home-*.js';
  await page.route(scripts, (route) => route.fulfill({ status: 404 }));
  await app.signIn();
  const update = page.getByRole('button', { name: 'Update now' });
  await expect(update).toBeVisible();
  await page.unroute(scripts);
  await update.click();
  await expect(page.locator('input[type=password]')).toHaveValue('');
  await app.signIn();
  await expect(page).toHaveURL(/HomeTabTrigger/);
});

test('the login form loads only a handful of files, and so does the home with its first widgets', async ({
  app,
  page,
}) => {
  const scripts: string[] = [];
  page.on('request', (request) => request.resourceType() === 'script' && scripts.push(request.url()));
  await app.open();
  await expect(page.locator('input[type=password]')).toBeVisible();
  expect(scripts.length).toBeLessThan(6);
  const widgetAsks = page.waitForRequest(/getUserRankForLearner/);
  await app.signIn();
  await widgetAsks;
  // On a busy machine, this includes files that the home loads ahead.
  expect(scripts.length).toBeLessThan(30);
});

test('after a reload, Back leaves the home as it is, but still closes screens opened since', async ({
  app,
  page,
}) => {
  await app.enter();
  await page.evaluate(() => window.korvalScreens!.open('LEADERBOARD_RULE_BOOK'));
  await expect(page).toHaveURL(/RuleBook/i);
  await page.reload();
  await expect(page).toHaveURL(/HomeTabTrigger/);
  await page.goBack();
  await page.evaluate(() => window.korvalScreens!.open('CALENDAR_VIEW'));
  await expect(page).toHaveTitle(/Calendar/);
  await page.goBack();
  await expect(page).toHaveTitle(/Home/);
  await expect(page.getByText('Do you want to close the app?')).toBeHidden();
});

test('Back leads from a tab to the home, and only from there out of the app', async ({ app, page }) => {
  await page.goto('about:blank');
  await app.enter();
  for (const name of ['Chat', 'My Modules']) {
    await page.getByRole('tab', { name }).click();
    await expect(page).toHaveTitle(new RegExp(name));
  }
  await page.evaluate(() => window.korvalScreens!.open('CALENDAR_VIEW'));
  await expect(page).toHaveTitle(/Calendar/);
  for (const title of [/My Modules/, /Home/]) {
    await page.goBack();
    await expect(page).toHaveTitle(title);
  }
  // Back also leads home from a tab that was opened on a page over the home.
  await page.evaluate(() => window.korvalScreens!.open('CONTEST_VIEW'));
  await page.getByTestId('switch-leaderboard').click();
  await expect(page).toHaveURL(/LeaderboardTabTrigger/);
  await page.goBack();
  await expect(page).toHaveURL(/HomeTabTrigger/);
  await page.goBack();
  await expect(page).toHaveURL('about:blank');
});

for (const api of ['with', 'without']) {
  test(`on the app’s first page, Back closes a box and what a link has opened, ${api} the Navigation API`, async ({
    app,
    backEnd,
    page,
  }) => {
    if (api === 'without') {
      await page.addInitScript(() => Object.defineProperty(window, 'navigation', { value: undefined }));
    }
    await page.goto('about:blank');
    await app.enter();
    const box = page.getByTestId('modal-backdrop');
    await page.getByRole('button', { name: 'Filter' }).first().click();
    await expect(box).toBeVisible();
    await page.goBack();
    await expect(box).toHaveCount(0);

    await app.openLink(`${backEnd.origin}/journey/831`);
    await expect(page.getByRole('button', { name: 'Enroll now' })).toBeVisible();
    await page.goBack();
    await expect(page).toHaveTitle(/Home/);
    await page.goBack();
    await expect(page).toHaveURL('about:blank');
  });
}

test('Back works on the first page and on those after it, though the tab’s history is full', async ({
  app,
  page,
}) => {
  await page.goto('/web/terms');
  await page.evaluate(() => {
    for (let entry = 0; entry < 60; entry++) window.history.pushState(null, '', `?${entry}`);
  });
  await app.enter();
  const filter = page.getByRole('button', { name: 'Filter' }).first();
  await expect(filter).toBeVisible();
  await page.evaluate(() => window.korvalScreens!.open('CALENDAR_VIEW'));
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page).toHaveTitle(/Home/);
  const box = page.getByTestId('modal-backdrop');
  await filter.click();
  await expect(box).toBeVisible();
  await page.goBack();
  await expect(box).toHaveCount(0);

  for (const screen of ['CALENDAR_VIEW', 'LEADERBOARD_RULE_BOOK'] as const) {
    await page.evaluate((name) => window.korvalScreens!.open(name), screen);
  }
  await expect(page).toHaveTitle(/How points are earned/);
  for (const title of [/Calendar/, /Home/]) {
    await page.goBack();
    await expect(page).toHaveTitle(title);
  }
});

test('two quick Backs close two pages, and Back is not lost while a tab loads', async ({ app, page }) => {
  await page.goto('about:blank');
  await app.enter();
  for (const screen of ['CALENDAR_VIEW', 'LEADERBOARD_RULE_BOOK', 'CONTEST_VIEW'] as const) {
    await page.evaluate((name) => window.korvalScreens!.open(name), screen);
  }
  await expect(page).toHaveTitle(/Contests/);
  await page.evaluate(() => {
    window.history.back();
    window.history.back();
  });
  await expect(page).toHaveTitle(/Calendar/);
  await page.goBack();
  await expect(page).toHaveTitle(/Home/);

  for (const name of ['Buzz', 'Teams']) {
    await page.getByRole('tab', { name }).click();
    await expect(page).not.toHaveURL(/HomeTabTrigger/);
    await page.goBack();
    await expect(page).toHaveTitle(/Home/);
  }
  await page.goBack();
  await expect(page).toHaveURL('about:blank');
});

test('Forward and Back lead to the same pages in browsers without the Navigation API', async ({
  app,
  page,
}) => {
  await page.addInitScript(() => Object.defineProperty(window, 'navigation', { value: undefined }));
  await app.enter();
  await page.getByTestId('header-calendar').click();
  await expect(page).toHaveTitle(/Calendar/);
  await page.goBack();
  await expect(page).toHaveTitle(/Home/);
  await page.goForward();
  await expect(page).toHaveTitle(/Calendar/);
  await page.goBack();
  await expect(page).toHaveTitle(/Home/);
});

test('the browser’s tab names the page in front, even if it opened after a Back', async ({ app, page }) => {
  await app.enter();
  const browser = await page.context().newCDPSession(page);
  const nameOfTab = async () => (await browser.send('Target.getTargetInfo')).targetInfo.title;
  await page.getByTestId('header-calendar').click();
  await expect.poll(nameOfTab).toMatch(/Calendar/);
  await page.goBack();
  await expect.poll(nameOfTab).toMatch(/Home/);
  await page.evaluate(() => window.korvalScreens!.open('LEADERBOARD_RULE_BOOK'));
  await expect(page).toHaveURL(/RuleBook/i);
  await expect.poll(nameOfTab).toMatch(/How points are earned/);
});

import { expect, test } from './fixtures';

const training = {
  eventType: 9,
  entityId: 832,
  eventData: { ojtName: 'Yaw brake inspection', result: 'Pass' },
};
const rich = (details: object) => ({ data: { my_custom_data: JSON.stringify(details) } });

test('a notice tapped before sign-in is followed afterwards, and what was read goes from the list', async ({
  app,
  backEnd,
  page,
}) => {
  await app.open();
  await expect(page.locator('input[type=password]')).toBeVisible();
  await app.push(rich(training), 'opened');
  await app.signIn();

  await expect(page.getByTestId('result')).toHaveText('PASS');
  await page.getByTestId('ojt-completed-close').click();
  await expect(page.getByText('Notifications (4)')).toBeVisible();
  expect(await backEnd.received('/main/api/user/deleteNotification/:id')).toHaveLength(1);

  await backEnd.fail('/main/api/user/deleteNotifications', { times: 1 });
  for (const text of ['is due tomorrow', 'all caught up']) {
    await page.getByTestId('notification-clear-all').click();
    await page.getByText('Yes', { exact: true }).click();
    await expect(page.getByText(text).first()).toBeVisible();
  }
});

test('a double click opens what one click opens', async ({ app, page }) => {
  const box = page.getByTestId('modal-backdrop');
  await app.open();
  await page.getByRole('button', { name: /^Languages/ }).dblclick({ delay: 100 });
  await expect(box).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(box).toHaveCount(0);
  await app.signIn();
  await page.getByRole('button', { name: 'Menu' }).dblclick();
  await expect(page.getByRole('button', { name: 'My profile' })).toBeInViewport();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('button', { name: 'My profile' })).not.toBeInViewport();
  await page.getByTestId('header-calendar').dblclick();
  await expect(page).toHaveURL(/CalendarView/);
  // Where Back was, the home has its menu.
  await page.getByRole('button', { name: 'Back' }).first().dblclick();
  await page.getByRole('button', { name: /notifications/i }).dblclick();
  await expect(page.getByText('Notifications (5)')).toBeVisible();

  await page.getByRole('button', { name: 'Close' }).click();
  await page.getByRole('tab', { name: 'Buzz' }).click();
  // The first card explains its copy icon once.
  await page.getByText('Copy the link to this post').click();
  await page.getByRole('button', { name: 'New post' }).dblclick({ delay: 300 });
  await expect(page.getByTestId('post-text')).toBeFocused();
});

test('a quick second tap presses nothing in the sheet that the first one opens', async ({ app, page }) => {
  await page.clock.install();
  await app.open();
  await app.signIn();
  await page.getByTestId('main-tab-ChatTabTrigger').click();
  await page.getByTestId('chat-conv_private_101_112').click();
  const attach = page.getByTestId('chat-attach');
  await attach.click({ trial: true });
  const { x, y } = (await attach.boundingBox())!;
  const tap = () => page.touchscreen.tap(x + 10, y + 10);
  const sheet = page.getByTestId('appModal');
  await page.clock.pauseAt(Date.now() + 60_000);
  await tap();
  await expect(sheet).toBeAttached();
  await page.clock.runFor(300);
  await tap();
  await page.clock.runFor(1000);
  await expect(sheet).toBeVisible();
  await tap();
  await page.clock.runFor(1000);
  await expect(sheet).toHaveCount(0);
});

test('the browser’s Back leads through all that a notice has opened over, and asks for a form', async ({
  app,
  page,
}) => {
  const notice = rich({ eventType: 15, eventData: { moduleId: 1306 } });
  const name = page.getByTestId('team-name');
  await app.open();
  await app.signIn('kofi');
  await expect(page).toHaveURL(/HomeTabTrigger/);
  await app.push(notice, 'opened');
  await expect(page).toHaveURL(/ModuleDetails/);
  await page.evaluate(() => window.korvalScreens!.open('LEADERBOARD_RULE_BOOK'));
  await expect(page).toHaveURL(/RuleBook/i);
  await page.evaluate(() => window.korvalScreens!.open('ADD_TEAM_VIEW'));
  await name.fill('Night shift');
  await app.push(notice, 'opened');
  await expect(page).toHaveURL(/ModuleDetails/);
  await page.goBack();
  await expect(name).toBeVisible();
  await expect(name).toHaveValue('Night shift');
  await page.goBack();
  await page.getByRole('button', { name: 'Leave' }).click();
  await expect(page).toHaveURL(/RuleBook/i);
  await app.goBack();
  await expect(page).toHaveURL(/HomeTabTrigger/);
});

test('Back leads home from what a notice or an invitation has opened over the menu', async ({
  app,
  page,
}) => {
  await app.open();
  await app.signIn('kofi');
  const opened: [RegExp, () => Promise<void>][] = [
    [/ModuleDetails/, () => app.push(rich({ eventType: 15, eventData: { moduleId: 1306 } }), 'opened')],
    [/PeopleEvaluation/, () => app.push(rich({ eventType: 6, eventData: { evaluationId: 51 } }), 'opened')],
    [/LiveModuleView/, () => app.openLink('korval://live/nothing')],
  ];
  for (const [address, open] of opened) {
    await page.getByRole('button', { name: 'Menu' }).click();
    await expect(page.getByRole('button', { name: 'My profile' })).toBeInViewport();
    await open();
    await expect(page).toHaveURL(address);
    await page.goBack();
    await expect(page).toHaveURL(/HomeTabTrigger/);
  }
});

test('after several notices have opened what was open beneath, each Back closes one page, and Escape none', async ({
  app,
  page,
}) => {
  const openModule = async (moduleId: number, place: RegExp) => {
    await app.push(rich({ eventType: 15, eventData: { moduleId } }), 'opened');
    await expect(page).toHaveURL(place);
  };
  const [first, second] = [/ModuleDetailsActivities/, /ModuleDetailsDescription/];
  await app.open();
  await app.signIn('kofi');
  await expect(page).toHaveURL(/HomeTabTrigger/);
  await openModule(1306, first);
  await openModule(1301, second);
  await page.evaluate(() => window.korvalScreens!.open('LEADERBOARD_RULE_BOOK'));
  await expect(page).toHaveURL(/RuleBook/i);
  await page.evaluate(() => window.korvalScreens!.open('CALENDAR_VIEW'));
  await expect(page).toHaveURL(/CalendarView/);
  await openModule(1306, first);
  await openModule(1301, second);
  for (const place of [first, /CalendarView/]) {
    await page.goBack();
    await expect(page).toHaveURL(place);
  }
  await page.keyboard.press('Escape');
  for (const place of [/RuleBook/i, /HomeTabTrigger/]) {
    await page.goBack();
    await expect(page).toHaveURL(place);
  }
});

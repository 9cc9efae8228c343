import type { Locator } from '@playwright/test';
import { expect, test } from './fixtures';

test('a notification tapped before signing in opens afterwards, and is then gone from the list', async ({
  app,
  backEnd,
  page,
}) => {
  await app.open();
  await expect(page.locator('input[type=password]')).toBeVisible();
  await app.follow('OJT_COMPLETE', {
    entityId: 832,
    eventData: { ojtName: 'Yaw brake inspection', result: 'Pass' },
  });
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

const drag = async (row: Locator, by: number) => {
  const { y, height } = (await row.boundingBox())!;
  await row.page().mouse.move(200, y + height / 2);
  await row.page().mouse.down();
  await row.page().mouse.move(200 + by, y + height / 2, { steps: 8 });
  await row.page().mouse.up();
};

test('a notification makes room for its button, and nothing else in the list moves', async ({
  app,
  page,
}) => {
  await app.enter();
  await page.getByRole('button', { name: /notifications/i }).click();
  const row = page.getByTestId(/^notification-/).filter({ hasText: 'is due tomorrow' });
  const closed = (await row.boundingBox())!;
  await drag(row, -80);
  await expect.poll(() => row.boundingBox()).toEqual({ ...closed, width: closed.width - 72 });
  await drag(row, 80);
  await expect.poll(() => row.boundingBox()).toEqual(closed);
  await expect(row.getByTestId('notification-expand')).toHaveCount(0);

  const long = page.getByTestId(/^notification-/).filter({ hasText: 'Three near misses' });
  await drag(long, -80);
  const { height } = (await long.boundingBox())!;
  await long.getByTestId('notification-expand').click();
  await expect.poll(async () => (await long.boundingBox())!.height).toBeGreaterThan(height);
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
  // On the home, the menu button is where Back was: the second click must not press it.
  await page.getByRole('button', { name: 'Back' }).first().dblclick();
  await page.getByRole('button', { name: /notifications/i }).dblclick();
  await expect(page.getByText('Notifications (5)')).toBeVisible();

  await page.getByRole('button', { name: 'Close' }).click();
  await page.getByRole('tab', { name: 'Buzz' }).click();
  // Close the hint that explains the copy icon of the first post.
  await page.getByText('Copy the link to this post').click();
  await page.getByRole('button', { name: 'New post' }).dblclick({ delay: 300 });
  await expect(page.getByTestId('post-text')).toBeFocused();
});

test('a quick second tap presses nothing that the first one brings', async ({ app, page }) => {
  await page.clock.install();
  await app.enter('kofi');
  const fingers = await page.context().newCDPSession(page);
  /** Taps a control twice, and returns where it was. The second tap ends only when presses count again. */
  const tapTwice = async (control: Locator, length = 200) => {
    await control.click({ trial: true });
    const { x, y } = (await control.boundingBox())!;
    const place = { x: x + 10, y: y + 10 };
    await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 60_000);
    await page.touchscreen.tap(place.x, place.y);
    await page.clock.runFor(300);
    await fingers.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [place] });
    await page.clock.runFor(length);
    await fingers.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
    await page.clock.runFor(1000);
    return place;
  };

  await tapTwice(page.getByRole('button', { name: 'Menu' }));
  await expect(page.getByRole('button', { name: 'My profile' })).toBeInViewport();
  await page.clock.resume();
  await page.keyboard.press('Escape');

  await page.getByTestId('main-tab-ChatTabTrigger').click();
  await page.getByTestId('chat-conv_private_101_112').click();
  const { x, y } = await tapTwice(page.getByTestId('chat-attach'));
  const sheet = page.getByTestId('appModal');
  await expect(sheet).toBeVisible();
  await page.touchscreen.tap(x, y);
  await page.clock.runFor(1000);
  await expect(sheet).toHaveCount(0);
  await page.clock.resume();

  await page.evaluate(() => window.korvalScreens!.open('MY_PROFILE_VIEW'));
  await tapTwice(page.getByTestId('header-edit-profile'));
  await expect(page.getByTestId('profile-firstName')).toBeEditable();
  await page.clock.resume();
  await page.evaluate(() => window.korvalScreens!.open('LEADERBOARD_RULE_BOOK'));
  await expect(page).toHaveURL(/RuleBook/i);
  await tapTwice(page.getByTestId('header-back').last(), 100);
  await expect(page).toHaveURL(/Profile/i);
  await page.clock.resume();
  await page.evaluate(() => {
    const modules = [1, 2, 3].map((id) => ({ id, name: `Module ${id}` }));
    window.korvalScreens!.open('PREVIEW_OR_ADD_SELECTED_MODULES_VIEW', { modules, canEdit: true });
  });
  await tapTwice(page.getByRole('button', { name: 'Remove: Module 1' }), 100);
  await expect(page.getByRole('button', { name: /^Remove/ })).toHaveCount(2);
  await page.clock.resume();

  await app.follow('MODULE_REMINDER', { entityId: 1308 });
  await page.getByTestId('activity-130801').click();
  await page.getByTestId('themed-quiz-start').click();
  await tapTwice(page.getByTestId('themed-quiz-next'));
  await expect(page.getByText('2/5')).toBeVisible();
});

test('the browser’s Back closes, one by one, all screens below that of a notification, and asks before a form', async ({
  app,
  page,
}) => {
  const openModule = () => app.follow('MODULE_ASSIGNED', { eventData: { moduleId: 1306 } });
  const name = page.getByTestId('team-name');
  await app.enter('kofi');
  await openModule();
  await expect(page).toHaveURL(/ModuleDetails/);
  await page.evaluate(() => window.korvalScreens!.open('LEADERBOARD_RULE_BOOK'));
  await expect(page).toHaveURL(/RuleBook/i);
  await page.evaluate(() => window.korvalScreens!.open('ADD_TEAM_VIEW'));
  await name.fill('Night shift');
  await openModule();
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

test('Back leads home from what a notification or an invitation has opened over the menu', async ({
  app,
  page,
}) => {
  await app.enter('kofi');
  const opened: [RegExp, () => Promise<void>][] = [
    [/ModuleDetails/, () => app.follow('MODULE_ASSIGNED', { eventData: { moduleId: 1306 } })],
    [/PeopleEvaluation/, () => app.follow('ASSIGN_SURVEY', { eventData: { evaluationId: 51 } })],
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

test('after notifications have opened modules that were open below, each Back closes one page, and Escape none', async ({
  app,
  page,
}) => {
  const openModule = async (moduleId: number, place: RegExp) => {
    await app.follow('MODULE_ASSIGNED', { eventData: { moduleId } });
    await expect(page).toHaveURL(place);
  };
  const [first, second] = [/ModuleDetailsActivities/, /ModuleDetailsDescription/];
  await app.enter('kofi');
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

import { expect, test } from './fixtures';

const ranks = '/svc/analytics/api/analytics/getLeaderboardDetails';

test('the leaderboard ranks by period or by skill, and tells where the points come from', async ({
  app,
  backEnd,
  page,
}) => {
  const lastQuestion = async () => (await backEnd.received(ranks)).at(-1)?.query;
  await app.enter();
  await page.getByText('Leaderboard', { exact: true }).click();
  const own = page.getByTestId('leaderboard-own-standing');
  await expect(own).toContainText('Mila Andersen');

  await page.getByTestId('leaderboard-period').click();
  await page.getByText('All time').click();
  await expect(page.getByTestId('leaderboard-period')).toHaveText('All time');
  await expect.poll(lastQuestion).toMatchObject({ fromYear: '0', offset: '0' });

  await page.getByRole('button', { name: 'Filter' }).click();
  await page.getByRole('checkbox', { name: 'Turbine basics' }).click();
  await page.getByRole('button', { name: 'Apply' }).click();
  await expect(page.getByTestId('leaderboard-period')).toHaveText('Select time period');
  await expect.poll(lastQuestion).toHaveProperty('skillIds');
  // The period chosen before is no longer shown as chosen, so that it can be picked again.
  await page.getByTestId('leaderboard-period').click();
  await page.getByRole('radio', { name: /^This quarter/ }).click();
  await expect(page.getByText('Points by Skill count for all time.')).toBeVisible();

  await own.click();
  await expect(page.getByText(/^Completed the Self-paced module/).first()).toBeVisible();
  await page.getByTestId('header-rule-book').last().click();
  await expect(page.getByText('Pass a quiz')).toBeVisible();
});

test('the ranking can be read on a phone held sideways, and by people who aren’t in it', async ({
  app,
  backEnd,
  page,
}) => {
  await page.setViewportSize({ width: 844, height: 390 });
  await app.enter();
  await page.getByText('Leaderboard', { exact: true }).click();
  const rows = page.getByTestId(/^leaderboard-user-/);
  const points = await page.getByTestId('leaderboard-points').boundingBox();
  await page.mouse.move(points!.x + 60, points!.y + 30);
  await page.mouse.wheel(0, 400);
  await expect(rows.first()).toBeInViewport();

  const allUsers = [{ userId: 102, userFullName: 'Jonas Berg', userImage: '', userRank: 1, userScore: 90 }];
  await backEnd.rule({ path: ranks, status: 200, body: { allUsers, minYear: 2024, minMonth: 1 } });
  await page.getByTestId('leaderboard-period').click();
  await page.getByText('All time').click();
  await expect(page.getByText('Jonas Berg')).toBeVisible();
  await expect(page.getByTestId('leaderboard-own-standing')).toBeHidden();
});

test('open lists and filters stay within the window when the phone is turned', async ({ app, page }) => {
  await app.enter();
  await page.getByText('Leaderboard', { exact: true }).click();
  for (const [opener, first] of [
    [page.getByTestId('leaderboard-period'), page.getByText('All time')],
    [page.getByRole('button', { name: 'Filter' }), page.getByText('Reset')],
  ]) {
    await opener.click();
    await expect(first).toBeInViewport();
    await page.setViewportSize({ width: 844, height: 390 });
    await expect(first).toBeInViewport({ ratio: 1 });
    await page.keyboard.press('Escape');
    await page.setViewportSize({ width: 390, height: 844 });
  }
});

test('contests and posts that a notification opens over a running quiz lead back there', async ({
  app,
  page,
}) => {
  const pages = page.frameLocator('iframe[title]').getByText('Safety first');
  const question = page.getByText('Thunder, far away. What now?');
  await app.enter('kofi');
  await app.follow('MODULE_ASSIGNED', { eventData: { moduleId: 1307 } });
  await page.getByRole('button', { name: 'Learn now' }).click();
  await page.getByTestId('activity-130703').click();
  await page.getByRole('button', { name: 'Start now' }).click();
  await expect(question).toBeVisible();

  await app.follow('CONTEST_AND_BADGES', { entityId: 5 });
  await expect(pages).toBeVisible();
  await app.follow('CONTEST_AND_BADGES', { entityId: 6 });
  await expect(page.locator('iframe[title]')).toHaveAttribute('src', /contest-details\/6/);
  await expect(pages).toBeVisible();
  await page.goBack();
  await expect(question).toBeVisible();
  await app.follow('CONTEST_AND_BADGES', { entityId: 5 });
  await expect(pages).toBeVisible();
  await page.getByTestId('header-back').last().click();
  await expect(question).toBeVisible();

  const notAccessible = { status: 400, json: { errorCode: 2 } };
  await page.route('**/getBuzzPostDetails/**', (route) => route.fulfill(notAccessible));
  await app.follow('BUZZ_POST_COMMENT_RECEIVED', { entityId: 1 });
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(question).toBeVisible();
});

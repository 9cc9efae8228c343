import { expect, test } from './fixtures';

const ranks = '/svc/analytics/api/analytics/getLeaderboardDetails';

test('the leaderboard ranks by period or by skill, and tells where the points come from', async ({
  app,
  backEnd,
  page,
}) => {
  const lastQuestion = async () => (await backEnd.received(ranks)).at(-1)?.query;
  await app.open();
  await app.signIn();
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
  // The one that was chosen before is no longer named, so that it can be picked again.
  await page.getByTestId('leaderboard-period').click();
  await page.getByRole('radio', { name: /^This quarter/ }).click();
  await expect(page.getByText('Points by Skill count for all time.')).toBeVisible();

  await own.click();
  await expect(page.getByText(/^Completed the Self-paced module/).first()).toBeVisible();
  await page.getByTestId('header-rule-book').last().click();
  await expect(page.getByText('Pass a quiz')).toBeVisible();
});

test('the ranking is there on a phone on its side, and for people who are not in it', async ({
  app,
  backEnd,
  page,
}) => {
  await page.setViewportSize({ width: 844, height: 390 });
  await app.open();
  await app.signIn();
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

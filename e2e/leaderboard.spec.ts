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

  await own.click();
  await expect(page.getByText(/^Completed the Self-paced module/).first()).toBeVisible();
  await page.getByTestId('header-rule-book').last().click();
  await expect(page.getByText('Pass a quiz')).toBeVisible();
});

import { type App, expect, test } from './fixtures';

const openModule = (app: App, moduleId: number) =>
  app.push({ data: { eventType: '15', eventData: JSON.stringify({ moduleId }) } }, 'opened');

test.beforeEach(({ app }) => app.enter());

test('a learner pays for a module from the wallet and learns', async ({ app, backEnd, page }) => {
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  await openModule(app, 1401);
  await button('Enroll now').click();
  await expect(page.getByText('210 Coins')).toBeVisible();
  await button('Enroll').click();
  await button('Learn now').click();
  await expect(page).toHaveURL(/ActivitiesView/);
  expect(await backEnd.received('/main/api/module/enrolltoSelfPacedModule/:id')).toHaveLength(1);

  await page.goBack();
  await expect(page).toHaveURL(/ModuleDetails/);
  await openModule(app, 1402);
  await button('Enroll now').click();
  await expect(page.getByText('Not enough')).toBeVisible();
  await expect(button('Enroll')).toBeDisabled();
});

test('modules that need an approval send a request, and modules locked in a journey stay closed', async ({
  app,
  page,
}) => {
  await openModule(app, 1502);
  for (const answer of ['Your request was sent for approval.', 'This request was already sent.']) {
    await page.getByText('Enroll now').click();
    await expect(page.getByText(answer)).toBeVisible();
    await page.getByText('OK', { exact: true }).click();
  }
  await app.goBack();
  await expect(page).toHaveURL(/HomeTabTrigger/);
  await openModule(app, 1104);
  await expect(page.getByText('Night climbs')).toBeVisible();
  await page.getByRole('button', { name: 'Enroll now' }).click();
  await expect(page.getByText('is still locked')).toBeVisible();
  await expect(page).toHaveURL(/HomeTabTrigger/);
});

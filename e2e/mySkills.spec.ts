import { expect, test } from './fixtures';

test('a skill is tested from its card, which then waits for the score', async ({ app, page }) => {
  await app.enter('timo');
  await page.getByTestId(/my-skills-.*-button$/).click();
  await page.getByRole('tab', { name: 'Digital' }).click();
  const card = page.getByText('Take assessment').filter({ visible: true });
  await card.click();
  const webApp = await app.webPage();
  await webApp.getByText('I begin and see').click();
  await webApp.getByText('With some notes').click();
  await webApp.getByRole('button', { name: 'Send' }).click();
  await expect(page.getByText(/^Calculating your/).filter({ visible: true })).toBeVisible();
  await expect(card).toBeHidden();
});

test('an assessment that was left can be opened again', async ({ app, page }) => {
  await app.enter('freya');
  const begin = page.getByRole('button', { name: 'Let’s begin' });
  for (const _ of ['anew', 'under way']) {
    await page.getByText('Retake assessment').first().click();
    await expect(begin).toBeVisible();
    await page.getByRole('button', { name: 'Back' }).filter({ visible: true }).click();
    await expect(begin).toBeHidden();
  }
});

test('a new skill is picked, confirmed and then among one’s own', async ({ app, page }) => {
  await app.enter('freya');
  const seen = { visible: true };
  const openType = (name: string) => page.getByRole('tab', { name }).filter(seen).click();
  await page.getByTestId(/my-skills-.*-button$/).click();
  await page.getByTestId('add-skill').filter(seen).click();
  await openType('Operations');
  await page.getByRole('button', { name: 'Select: Planning and logistics' }).click();
  await page.getByRole('button', { name: 'Proceed (1)' }).click();
  await page.getByRole('button', { name: 'Confirm' }).click();
  await page.waitForURL(/HomeTabTrigger/);
  await page.getByTestId(/my-skills-.*-button$/).click();
  await openType('Operations');
  await page.getByTestId('skill-row').filter({ hasText: 'Planning and logistics' }).filter(seen).click();
  await expect(page.getByTestId('skill-explore')).toBeVisible();
});

test('a result that the server refused is sent again, even after the app was closed', async ({
  app,
  backEnd,
  page,
}) => {
  const complete = '/svc/skill-learning/api/skills/:skillId/user/:userId/assessments/:assessmentId/complete';
  await backEnd.fail(complete, { times: 1 });
  await app.enter('timo');
  await page.getByTestId(/my-skills-.*-button$/).click();
  await page.getByRole('tab', { name: 'Digital' }).click();
  await page.getByText('Take assessment').filter({ visible: true }).click();
  const webApp = await app.webPage();
  await webApp.getByText('For developers').click();
  await webApp.getByText('adaptive-assessment-data-response').click();
  await expect(page.getByText('Your result couldn’t be sent yet')).toBeVisible();
  await app.open();
  await expect
    .poll(async () => (await backEnd.received(complete)).map(({ status }) => status))
    .toEqual([500, 200]);
});

import { expect, test } from './fixtures';

test('packaged content that runs in a browser completes its activity in the app', async ({ app, page }) => {
  await app.enter('kofi');
  await app.follow('MODULE_ASSIGNED', { eventData: { moduleId: 1306 } });
  await page.getByRole('button', { name: 'Learn now' }).click();
  const row = page.getByTestId('activity-130605');
  await row.click();
  await page.getByTestId('activity-info-done').click();

  const opened = page.waitForEvent('popup');
  await page.getByTestId('activity-launch').click();
  const content = await opened;
  for (const answer of ['A hazard', 'All fine', 'A hazard', 'Done']) {
    await content.getByRole('button', { name: answer }).click();
  }
  await expect(row).toContainText('Completed');
});

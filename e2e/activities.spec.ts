import { expect, test } from './fixtures';

const openModule = (moduleId: number) => ({
  data: { my_custom_data: JSON.stringify({ eventType: 15, eventData: { moduleId } }) },
});

test('packaged content that runs in a browser completes its activity in the app', async ({ app, page }) => {
  await app.open();
  await app.signIn('kofi');
  await expect(page).toHaveURL(/HomeTabTrigger/);
  await app.push(openModule(1306), 'opened');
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

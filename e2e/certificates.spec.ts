import { expect, test } from './fixtures';

test('a completed module gives its certificate, also at a second try', async ({ app, backEnd, page }) => {
  await app.open();
  await app.signIn();
  await page.waitForURL(/HomeTabTrigger/);
  await app.push({ data: { eventType: '15', eventData: '{"moduleId":1301}' } }, 'opened');
  await page.getByRole('button', { name: 'Learn now' }).click();

  const banner = page.getByText('Your certificate is ready');
  await backEnd.fail('/assets/certificates/:name', { status: 404, times: 1 });
  await banner.click();
  await expect(page.getByText('couldn’t be downloaded')).toBeVisible();
  const download = page.waitForEvent('download');
  await banner.click();
  expect((await download).suggestedFilename()).toBe('From_a_breeze_to_the_grid_Mila_Andersen.jpg');
});

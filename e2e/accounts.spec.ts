import { expect, test } from './fixtures';

const home = /HomeTabTrigger/;

test('a Google account signs in, and a closed page is no failure', async ({ app, page }) => {
  await app.open({ ENV: 'plahumining' });
  const opened = page.waitForEvent('popup');
  await page.getByTestId('google-sign-in').click();
  const popup = await opened;
  const closed = popup.waitForEvent('close');
  await popup.getByRole('button', { name: 'Cancel' }).click();
  await closed;
  await app.signOn('google-sign-in');
  await expect(page).toHaveURL(home);
});

test('a Google account signs in after a closed window, and over a page that cuts its window off', async ({
  app,
  page,
  context,
}) => {
  await context.route('**/accounts/google/**', async (route) => {
    const response = await route.fetch();
    const headers = { ...response.headers(), 'Cross-Origin-Opener-Policy': 'same-origin' };
    await route.fulfill({ response, headers });
  });
  await app.open({ ENV: 'plahumining' });
  const opened = page.waitForEvent('popup');
  await page.getByTestId('google-sign-in').click();
  await (await opened).close();
  await app.signOn('google-sign-in');
  await expect(page).toHaveURL(home);
});

test('a Microsoft account signs in where the edition is known to Microsoft', async ({ app, page }) => {
  await app.open({ ENV: 'kregersingapore', MSAL_CLIENT_ID: 'local' });
  await app.signOn();
  await expect(page).toHaveURL(home);
});

test('an edition that isn’t registered with Microsoft signs in at its own sign-on page', async ({
  app,
  page,
}) => {
  await app.open({ ENV: 'kregersingapore' });
  await app.signOn();
  await expect(page).toHaveURL(home);
});

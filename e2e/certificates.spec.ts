import { expect, test } from './fixtures';

test('a completed module gives its certificate, also at a second try', async ({ app, backEnd, page }) => {
  await app.enter();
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

test('a half-filled certificate form outlives the end of the session', async ({ app, backEnd, page }) => {
  const open = () => page.evaluate(() => window.korvalScreens!.open('CREATE_CERTIFICATE_VIEW'));
  await app.enter();
  await open();
  for (const field of ['issuer', 'name']) {
    await page.getByTestId(`certificate-${field}-type`).click();
    await page.getByTestId(`certificate-${field}`).fill(`My ${field}`);
  }
  const chooser = page.waitForEvent('filechooser');
  await page.getByTestId('certificate-photo').click();
  await page.getByText('Gallery').click();
  await (await chooser).setFiles('assets/icon.png');
  await page.getByTestId('certificate-photo-remove').waitFor();
  await page.getByTestId('certificate-expiry').click();
  await page.getByRole('textbox', { name: 'Select a date' }).fill('2035-05-04');
  await page.getByRole('button', { name: 'Confirm' }).click();

  const path = '/main/api/user/saveUserCertificate';
  await backEnd.fail(path, { status: 401, body: '', times: 1 });
  const save = page.getByText('Save', { exact: true });
  await save.click();
  await expect(page.getByTestId('alert')).toHaveText(/Your session has ended/);
  await expect(page.getByTestId('snackbar')).toHaveCount(0);
  await page.getByTestId('alert').getByRole('button').click();
  await app.signIn();
  await page.waitForURL(/HomeTabTrigger/);
  await open();
  await save.click();
  await expect(page.getByText('Your certificate was added')).toBeVisible();
  const [refused, taken] = (await backEnd.received(path)).map(({ body }) => body);
  // Until 10:30 UTC, a certificate issued today is sent with the current time, so the two requests differ.
  const day = expect.stringContaining(refused.issuedOn.slice(0, 10));
  expect(taken).toEqual({ ...refused, issuedOn: day });
  expect(taken.validUntil).toContain('2035-05-04');

  await open();
  await expect(page.getByTestId('certificate-name')).toHaveText('');
});

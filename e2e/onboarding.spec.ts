import { expect, test } from './fixtures';

test('a new colleague chooses a role, skills and an avatar, and is asked only once', async ({
  app,
  page,
}) => {
  const home = page.getByText('Your stay so far');
  const next = page.getByRole('button', { name: 'Continue' }).last();
  await page.goto('about:blank');
  await app.open();
  await app.signIn('noemi');
  await page.getByRole('radio', { name: 'Shift leader' }).click();
  await next.click();
  await page.getByRole('button', { name: 'Remove Food safety' }).click();
  await next.click();
  await page.getByRole('radio', { name: 'Avatar 4' }).click();
  await page.getByRole('button', { name: 'Finish' }).click();
  await expect(home).toBeVisible();
  await expect(page.getByText('When something went wrong').first()).toBeVisible();

  await page.reload();
  await expect(home).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL('about:blank');
});

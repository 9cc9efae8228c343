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

test('suggested roles and skills that got lost on the way load once the connection is back', async ({
  app,
  backEnd,
  page,
}) => {
  const reconnect = async () => {
    await page.context().setOffline(true);
    await page.context().setOffline(false);
  };
  await backEnd.fail('/svc/lxp-skill/v1/onboarding/suggested-roles', { times: 1 });
  await backEnd.fail('/svc/lxp-skill/v1/onboarding/suggested-skills', { times: 1 });
  await app.open();
  await app.signIn('noemi');
  const role = page.getByRole('radio', { name: 'Shift leader' });
  await expect(page.getByPlaceholder('Search roles')).toBeVisible();
  await expect(role).toBeHidden();
  await reconnect();
  await role.click();
  await page.getByRole('button', { name: 'Continue' }).last().click();
  const skill = page.getByRole('button', { name: 'Remove Food safety' });
  await expect(page.getByPlaceholder('Search', { exact: true })).toBeVisible();
  await expect(skill).toBeHidden();
  await reconnect();
  await expect(skill).toBeVisible();
});

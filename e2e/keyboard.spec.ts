import { expect, test } from './fixtures';

test('the keyboard reaches what is in front, and nothing else', async ({ app, page }) => {
  const menu = page.getByRole('navigation', { name: 'Menu' });
  const button = page.getByTestId('header-menu');
  await app.open();
  await app.signIn();
  await button.waitFor();

  const logOut = page.getByText('Log out', { exact: true });
  const reach = () =>
    logOut.evaluate((text) => {
      const row = text.closest<HTMLElement>('[role=button]');
      row?.focus();
      return row !== null && row === document.activeElement;
    });
  expect(await reach()).toBe(false);

  await button.focus();
  await page.keyboard.press('Enter');
  await expect(menu).toBeFocused();
  expect(await reach()).toBe(true);
  await page.keyboard.press('Escape');
  await expect(button).toBeFocused();
});

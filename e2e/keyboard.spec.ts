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

test('what fingers hold or draw aside opens by keys too', async ({ app, page }) => {
  await app.open();
  await app.signIn();
  await page.getByTestId('main-tab-ChatTabTrigger').click();
  const chat = page.getByRole('button', { name: /^Kofi Mensah/ });
  await chat.focus();
  await page.keyboard.press('Tab');
  const pin = page.getByRole('button', { name: 'Pin: Kofi Mensah' });
  await expect(pin).toBeFocused();
  // Nothing lies over it any more.
  await pin.click({ trial: true });

  await chat.press('Enter');
  const message = page.getByRole('button', { name: 'Thanks, I start tonight.' });
  await message.press('Enter');
  await expect(page.getByRole('dialog', { name: 'More options' })).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(message).toBeFocused();
});

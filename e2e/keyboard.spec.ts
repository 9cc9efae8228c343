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

test('Tab loads a widget not seen before, and leaves out no row of a long list', async ({ app, page }) => {
  await app.open();
  await app.signIn();
  await page.getByRole('group', { name: 'Modules to do', exact: true }).focus();
  const showAll = page.getByTestId(/my-todo-widget.*button/);
  await expect(showAll).toBeFocused();
  await showAll.press('Enter');

  await page.getByRole('button', { name: /^Notes that help later/ }).focus();
  const focused = page.locator(':focus');
  const names = new Set<string>();
  const sort = page.getByRole('button', { name: /^Sort by/ });
  while (!(await sort.evaluate((button) => button === document.activeElement))) {
    const text = await focused.innerText();
    if (text) names.add(text);
    await page.keyboard.press('Tab');
  }
  // The first page of the list; more may have come meanwhile.
  expect(names.size).toBeGreaterThanOrEqual(15);
});

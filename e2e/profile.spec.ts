import { expect, test } from './fixtures';

const NEW_PASSWORD = 'Better-5678';

test('nobody gets past a password that has to be changed', async ({ app, page }) => {
  await app.open();
  await app.signIn('lukas');
  const current = page.getByTestId('old-password');
  await current.waitFor();
  await page.keyboard.press('Escape');
  await current.fill('Learn-1234');
  await page.getByTestId('new-password').fill(NEW_PASSWORD);
  await page.getByTestId('confirm-password').fill(NEW_PASSWORD);
  await page.getByTestId('save-password').click();
  await expect(page).toHaveURL(/LoginView/);
  await expect(page.getByText('Your password was changed')).toBeVisible();
  await expect(page.getByTestId('profile-firstName')).toHaveCount(0);
  await app.open();
  await app.signIn('lukas', NEW_PASSWORD);
  await expect(page).toHaveURL(/HomeTabTrigger/);
});

test('a late question for a photo waits until the profile is in front again', async ({ app, page }) => {
  await app.enter('jonas');
  const { promise: isAway, resolve: leave } = Promise.withResolvers<void>();
  await page.route('**/svc/quiz/proctoredquizzes/**', async (route) => {
    await isAway;
    await route.continue();
  });
  const answered = page.waitForResponse(/identityverifications/);
  await page.evaluate(() => window.korvalScreens!.open('MY_PROFILE_VIEW'));
  await page.getByTestId('profile-download').click();
  leave();
  await answered;
  await page.waitForTimeout(500);
  await expect(page.getByText('Add your photo')).toHaveCount(0);
  await page.goBack();
  await expect(page.getByText('Add your photo')).toBeVisible();
});

test('a wallet is topped up over the payment page', async ({ app, page }) => {
  await app.enter('mila');
  await page.getByRole('button', { name: 'Menu' }).click();
  await page.getByTestId('drawer-wallet').click();
  await page.getByTestId('wallet-recharge').click();
  await page.getByTestId('recharge-amount').fill('120');
  await page.getByRole('button', { name: 'Proceed' }).click();
  await expect(page).toHaveURL(/PaymentGatewayScreen/);
  // Wait for the page: the address changes before the screen has loaded, and only then does it ask people
  // whether to leave.
  await (await app.webPage()).getByText('Pay now').waitFor();
  await page.goBack();
  await page.getByText('Stay here').click();
  await (await app.webPage()).getByText('Pay now').click();
  await expect(page.getByText('Added to your wallet: 120 Coins')).toBeVisible();
  await expect(page.getByText('370', { exact: true }).last()).toBeVisible();
  await expect(page).toHaveURL(/MyWalletView/);
  await expect(page).toHaveTitle('My wallet – Korval');
  await page.getByTestId('alert').getByText('Ok').click();
  await app.goBack();
  await expect(page).toHaveURL(/HomeTabTrigger/);
  // The home, which has stayed open below, shows the new balance, too.
  await expect(page.getByTestId(/learnerWalletBalance/)).toContainText('370');
});

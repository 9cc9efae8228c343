import type { Page } from '@playwright/test';
import { expect, test } from './fixtures';

const home = /HomeTabTrigger/;

// On touch screens, the password field does not get the focus back after a refusal: the keyboard would cover
// the message.
test.use({ hasTouch: false });

for (const PLATFORM of ['android', 'ios'] as const) {
  test(`${PLATFORM}: a wrong password is reported once and stays in its field; a reload signs in again`, async ({
    app,
    backEnd,
    page,
  }) => {
    await app.open({ PLATFORM });
    await app.signIn('mila', 'wrong');
    const notice = page.getByText('Your username or password isn’t right');
    await expect(notice).toHaveCount(1);
    await expect(page.getByTestId('username')).toHaveValue('mila');
    await expect(page.locator('input[type=password]')).toHaveValue('wrong');
    if (PLATFORM === 'ios') await page.getByText('Ok', { exact: true }).click();
    await expect(page.locator('input[type=password]')).toBeFocused();

    await page.locator('input[type=password]').fill('Learn-1234');
    await page.getByTestId('login-button').click();
    await expect(page).toHaveURL(home);
    await expect(notice).toBeHidden();

    await page.reload();
    await page.waitForURL(/LoginView/);
    await expect(page).toHaveURL(home);
    expect(await backEnd.received('/main/api/account/refreshToken')).toHaveLength(1);
  });
}

test('after a logout, neither another tab nor going back nor a reload nor a lost network lets anybody in', async ({
  app,
  page,
  context,
}) => {
  await app.enter();
  const otherTab = await context.newPage();
  await otherTab.goto('/');
  await expect(otherTab).toHaveURL(/HomeTabTrigger/);
  await page.getByText('My Modules').click();
  await page.getByTestId('header-menu').first().click();
  await page.getByText('Log out').click();
  const password = page.locator('input[type=password]');
  await expect(password).toHaveValue('');
  await expect(otherTab).toHaveURL(/LoginView/);
  await page.goBack();
  await expect(password).toHaveCount(1);
  await expect(page).toHaveURL(/LoginView/);
  await page.reload();
  await expect(password).toBeVisible();

  await page.context().setOffline(true);
  const alert = page.getByTestId('alert');
  await alert.getByText('Ok').click();
  await expect(alert).toBeHidden();
  await app.signIn();
  await alert.getByText('Ok').click();
  await expect(page).toHaveURL(/LoginView/);
  await expect(password).toHaveValue('Learn-1234');
});

test('the app says only once that a session has ended', async ({ app, backEnd, page }) => {
  await backEnd.fail('/svc/*', { status: 401, body: '' });
  await app.open();
  await app.signIn();
  const alert = page.getByTestId('alert');
  await expect(alert).toHaveText(/Your session has ended/);
  await alert.getByText('OK').click();
  await expect(page.locator('input[type=password]')).toBeVisible();
  await expect(alert).toBeHidden();
});

test('a company’s sign-on page signs in', async ({ app, page }) => {
  await app.open({ ENV: 'feisis' });
  await app.signOn();
  await expect(page).toHaveURL(home);
});

test('a company’s sign-on page knows that the app has opened it, and closes when the app is reloaded', async ({
  app,
  page,
}) => {
  await app.open({ ENV: 'feisis' });
  const opened = page.waitForEvent('popup');
  await page.getByTestId('sign-on').click();
  const popup = await opened;
  await popup.getByLabel('Password').waitFor();
  expect(await popup.evaluate('window.isKorval')).toBe(true);
  const closed = popup.waitForEvent('close');
  await page.reload();
  await closed;
});

test('an app link opens its screen after signing in, and again while signed in', async ({
  app,
  page,
  baseURL,
}) => {
  const linkTo = (moduleId: number) => `${baseURL}/web/l/module/${moduleId}/overview`;
  await app.open({}, linkTo(1101));
  await app.signIn();
  await expect(page.getByText('Before you climb')).toBeVisible();
  await page.getByTestId('header-back').click();
  await expect(page).toHaveURL(home);

  await app.openLink(linkTo(1102));
  await expect(page.getByText('Rescue from the nacelle')).toBeVisible();
});

test('a link signs somebody in again while the app says that their session has ended', async ({
  app,
  backEnd,
  page,
}) => {
  const alert = page.getByTestId('alert');
  await app.open();
  await app.signIn();
  await expect(page).toHaveURL(home);
  await backEnd.fail('/main/api/user/getUserInfo/*', { status: 401, body: '', times: 1 });
  // The link waits for this request, which is sent only once the alert is shown.
  await page.route('**/account/updateUserSession', async (route) => {
    await expect(alert).toHaveText(/Your session has ended/);
    await route.continue();
  });
  await app.openLink(`${backEnd.origin}/journey/831`);
  await page.evaluate(() => window.korvalScreens!.open('MY_PROFILE_VIEW'));
  await expect(page).toHaveURL(/JourneyElements/);
  await expect(alert).toBeHidden();
});

test('a link outlives the restart after a change to a language that runs the other way', async ({
  app,
  page,
  baseURL,
}) => {
  await app.open({}, `${baseURL}/web/l/module/1101/overview`);
  await expect(page.locator('html')).toHaveAttribute('lang', 'en');
  await page.getByRole('button', { name: /language|^en$/i }).click();
  await page.getByText('Arabic العربية').click();
  await expect(page.locator('html')).toHaveAttribute('dir', 'rtl');
  await expect(page.getByText('كلمة المرور')).toBeVisible();
  await expect(page.locator('html')).toHaveAttribute('lang', 'ar');
  await app.signIn();
  await expect(page.getByText('Before you climb')).toBeVisible();
});

test('the login form speaks the device’s language, even when its texts come late', async ({
  app,
  backEnd,
  page,
}) => {
  await app.open();
  await page.getByRole('button', { name: /language|^en$/i }).click();
  await page.getByText(/Fran[cç]ais/).click();
  const password = page.getByText('Mot de passe', { exact: true });
  await expect(password).toBeVisible();
  const { release } = await backEnd.hold('/assets/AppContent/language/common/manifest.json');
  await page.reload();
  await expect(page.getByText('Password', { exact: true })).toBeVisible();
  await page.getByTestId('username').fill('mi');
  await release();
  await expect(password).toBeVisible();
  await expect(page.getByTestId('username')).toHaveValue('mi');
});

test('on a phone held sideways, logo and form are both in view', async ({ app, page }) => {
  await page.setViewportSize({ width: 844, height: 390 });
  await app.open();
  for (const id of ['username', 'password', 'login-button']) {
    await expect(page.getByTestId(id)).toBeInViewport({ ratio: 1 });
  }
  await expect(page.getByTestId('login-logo')).toBeInViewport({ ratio: 1 });
});

async function openOrganization(page: Page) {
  await page.getByTestId('organization-login').click();
  await page.getByTestId('organization-url').fill('www.academy.aurora.example/start');
  await page.getByTestId('organization-url-submit').click();
}

test('an organisation’s single sign-on signs in, and its closed window leads back to the form', async ({
  app,
  page,
}) => {
  await app.open();
  await openOrganization(page);
  const opened = page.waitForEvent('popup');
  await page.getByTestId('sso-provider').click();
  await (await opened).close();
  await expect(page.getByTestId('modal-backdrop')).toHaveCount(0);
  await app.signOn('sso-provider', 'camille');
  await expect(page).toHaveURL(home);
});

test('an organisation’s address turns the app into its edition, which can be left again', async ({
  app,
  page,
}) => {
  await app.open();
  await openOrganization(page);

  await page.getByTestId('organization-login-back').click();
  await expect(page.getByTestId('organization-login')).toBeVisible();
});

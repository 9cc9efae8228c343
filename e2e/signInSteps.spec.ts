import { type App, expect, test } from './fixtures';

const home = /HomeTabTrigger/;

async function openOrganizationPage(app: App) {
  const { page } = app;
  await app.open();
  await page.getByTestId('organization-login').click();
  await page.getByTestId('organization-url').fill('learn.nordwind.example');
  await page.getByTestId('organization-url-submit').click();
  await expect(page.getByTestId('organization-login-back')).toBeVisible();
}

test('a wrong one-time code can be typed again', async ({ app, page }) => {
  await app.open();
  await app.signIn('tariq');
  const field = page.getByTestId('otp-input');
  await field.fill('1111');
  await page.getByTestId('otp-verify').click();
  await expect(page.getByText('This code isn’t right')).toBeVisible();
  await field.fill('2468');
  await page.getByTestId('otp-verify').click();
  await expect(page).toHaveURL(home);
});

test('a name copied from a chat and a code from a Japanese keyboard let people in', async ({ app, page }) => {
  await app.open();
  await app.signIn('\u202atariq\u202c ');
  const field = page.getByTestId('otp-input');
  await field.focus();
  const keyboard = await page.context().newCDPSession(page);
  for (const text of ['２', '２４', '２４６', '２４６８']) {
    const end = text.length;
    await keyboard.send('Input.imeSetComposition', { text, selectionStart: end, selectionEnd: end });
  }
  await keyboard.send('Input.insertText', { text: '２４６８' });
  await expect(field).toHaveValue('2468');
  await page.getByTestId('otp-verify').click();
  await expect(page).toHaveURL(home);
});

test('terms are accepted only once on a device, and then the link is followed', async ({
  app,
  page,
  baseURL,
}) => {
  await app.open({}, `${baseURL}/web/l/module/1101?utm_source=mail`);
  await app.signIn('ana');
  await expect(page.getByText('Dear Ana, welcome')).toBeVisible();
  await page.getByText('I agree').click();
  await expect(page.getByText('Before you climb')).toBeVisible();
  await page.getByTestId('header-back').click();
  await expect(page).toHaveURL(home);
  await page.reload();
  await page.waitForURL(/LoginView/);
  await expect(page).toHaveURL(home);
});

test('a mobile number is confirmed with the code sent to it', async ({ app, page }) => {
  await app.open();
  await app.signIn('pavel');
  await page.getByTestId('otp-send').click();
  await page.getByTestId('otp-box-1').click();
  await page.keyboard.type('2468');
  await page.getByTestId('otp-verify').click();
  await expect(page).toHaveURL(/MyProfileView/);
});

test('whoever doesn’t know the password that they have to change leaves the app to the next person', async ({
  app,
  page,
}) => {
  await app.open();
  await app.signIn('lukas');
  const logOut = page.getByTestId('password-log-out');
  await logOut.waitFor();
  await page.setViewportSize({ width: 844, height: 390 });
  await expect(page.getByRole('heading', { name: 'Choose a new password' })).toBeInViewport({ ratio: 1 });
  await logOut.click();
  await page.getByTestId('username').waitFor();
  await app.signIn('mila');
  await expect(page).toHaveURL(home);
});

test('forgotten credentials lead to a new password, after a code', async ({ app, page }) => {
  await app.open();
  await app.signIn('tariq', 'wrong');
  const notice = page.getByText('Your username or password isn’t right');
  await expect(notice).toBeVisible();
  await page.getByText('Forgot username or password?').click();
  await expect(notice).toBeHidden();
  await page.getByTestId('forgot-credentials-input').fill('tariq');
  await page.getByTestId('forgot-credentials-send').click();
  await page.getByTestId('otp-input').fill('2468');
  await page.getByTestId('otp-verify').click();
  await expect(page.locator('input[type=password]').first()).toBeVisible();
});

test('going back while a first password is saved signs nobody in afterwards', async ({
  app,
  backEnd,
  page,
}) => {
  const path = '/main/api/account/resetPassword';
  await app.open();
  await app.signIn('noor');
  const { arrival, release } = await backEnd.hold(path);
  for (const id of ['new-password', 'confirm-password']) await page.getByTestId(id).fill('Fresh-2026x');
  await page.getByTestId('new-password-submit').click();
  await arrival();
  await page.getByTestId('new-password-back').click();
  await page.getByTestId('username').fill('mi');
  await release();
  await expect(page.getByText('Your password was changed.')).toBeVisible();
  await expect(page.getByTestId('username')).toHaveValue('mi');
  expect(await backEnd.received(path)).toHaveLength(1);
  expect(await backEnd.received('/main/api/account/finalizeAuthentication')).toEqual([]);
});

test('changing the language doesn’t disturb the saving of a first password', async ({
  app,
  backEnd,
  page,
}) => {
  await app.open();
  await app.signIn('noor');
  const { arrival, release } = await backEnd.hold('/main/api/account/resetPassword');
  for (const id of ['new-password', 'confirm-password']) await page.getByTestId(id).fill('Fresh-2026x');
  await page.getByTestId('new-password-submit').click();
  await arrival();
  await page.getByRole('button', { name: /language|^en$/i }).click();
  await page.getByText('Français').click();
  await expect(page.getByText('Nouveau mot de passe')).toBeVisible();
  await release();
  await expect(page).toHaveURL(home);
});

test('a link for a new password keeps its form when another link arrives, and opens it only once', async ({
  app,
  page,
  request,
}) => {
  await openOrganizationPage(app);
  await request.post('/main/api/account/secureRecoverPassword', { data: { userName: 'mila' } });
  const [mail] = await (await request.get('/web/mailbox/messages')).json();
  const organization = page.waitForResponse('**/realmdiscovery/client/');
  await app.open({}, mail.link);
  await page.getByTestId('new-password').waitFor();
  await organization;
  await app.openLink('korval://journey/831');
  for (const id of ['new-password', 'confirm-password']) await page.getByTestId(id).fill('Fresh-2026x');
  await page.getByTestId('new-password-submit').click();
  await expect(page.getByText('Your password was changed.')).toBeVisible();
  await expect(page.getByTestId('organization-login-back')).toBeVisible();
  await page.getByRole('button', { name: /language|^en$/i }).click();
  // The app restarts to change its reading direction.
  await page.getByText('العربية').click();
  await expect(page.getByTestId('organization-login-back')).toBeVisible();
});

test('a visitor who has an account finds their organisation’s page, and reads why another link lets nobody in', async ({
  app,
  page,
  baseURL,
}) => {
  const session = Buffer.from('{"clientIdentifier":"Nordwind"}').toString('base64');
  const link = `${baseURL}/web/l/module/join/livesession/5/${session}`;
  await openOrganizationPage(app);
  const organization = page.waitForResponse('**/realmdiscovery/client/');
  await app.open({}, link);
  await page.getByTestId('guest-name').fill('Mila');
  await organization;
  await page.getByTestId('guest-sign-in').click();
  await page.getByTestId('organization-login-back').waitFor();
  await app.signIn('mila', 'wrong');
  await expect(page.getByText('Your username or password isn’t right')).toBeVisible();

  await app.openLink(link);
  await page.getByTestId('guest-name').fill('Mila');
  await page.getByTestId('guest-email').fill('mila@nordwind.example');
  await page.getByTestId('guest-start').click();
  await expect(page.getByText('This address belongs to a member')).toBeVisible();
});

test('changing the language doesn’t disturb the search for an organisation', async ({
  app,
  backEnd,
  page,
}) => {
  await app.open();
  await page.getByTestId('organization-login').click();
  const { arrival, release } = await backEnd.hold('/auth/v1/realmdiscovery/client/');
  await page.getByTestId('organization-url').fill('learn.nordwnd.example');
  await page.getByTestId('organization-url-submit').click();
  await arrival();
  await page.getByRole('button', { name: /language|^en$/i }).click();
  await page.getByText('Français').click();
  await expect(page.getByRole('button', { name: 'Langues: fr' })).toBeVisible();
  await release();
  await expect(page.getByText('Cette adresse n’a pas fonctionné')).toBeVisible();
  await expect(page.getByTestId('organization-url')).toHaveValue('learn.nordwnd.example');
});

test('an organisation’s login page keeps typed text when the language changes, and passes the language on', async ({
  app,
  page,
}) => {
  const pickLanguage = async (now: RegExp, next: RegExp) => {
    await page.getByRole('button', { name: now }).last().click();
    await page.getByText(next).click();
  };
  await openOrganizationPage(app);
  await page.getByText('Forgot username or password?').click();
  await page.getByTestId('forgot-credentials-input').fill('tariq');
  await pickLanguage(/^Languages/, /Français/);
  await expect(page.getByText('Envoyer')).toBeVisible();
  await expect(page.getByTestId('forgot-credentials-input')).toHaveValue('tariq');
  await page.getByTestId('organization-login-back').click();
  await expect(page.getByRole('button', { name: 'Langues: fr' })).toBeVisible();
});

test('going back while an organisation’s page signs somebody in leaves the form to the next person', async ({
  app,
  backEnd,
  page,
}) => {
  const path = '/main/api/account/securesignin';
  await openOrganizationPage(app);
  const { arrival, release } = await backEnd.hold(path, { times: 1 });
  await app.signIn('sofia');
  await arrival();
  await page.getByTestId('organization-login-back').click();
  await release();
  await expect.poll(async () => (await backEnd.received(path)).length).toBe(1);
  await app.signIn('mila');
  await expect(page).toHaveURL(home);
  await expect(page.getByText(/Mila/).first()).toBeVisible();
});

test('a swipe below an introduction’s film leads to the next slide', async ({ app, page }) => {
  await page.route('**/securesignin', async (route) => {
    const response = await route.fetch();
    const settings = await response.text();
    const body = settings.replace('/assets/pictures/intro-1.svg', '/web/youtube/embed/film');
    await route.fulfill({ response, body });
  });
  await app.enter();
  await page.evaluate(() => window.korvalScreens!.open('INTRO_SCREEN'));
  await expect(page.locator('iframe')).toBeVisible();
  // The screen takes no swipe while it is still sliding in.
  await expect(async () => {
    const dots = (await page.getByLabel(/^\d \/ 2$/).boundingBox())!;
    const height = dots.y + dots.height / 2;
    await page.mouse.move(300, height);
    await page.mouse.down();
    await page.mouse.move(100, height, { steps: 5 });
    await page.mouse.up();
    await expect(page.getByText('Done')).toBeVisible({ timeout: 2000 });
  }).toPass();
});

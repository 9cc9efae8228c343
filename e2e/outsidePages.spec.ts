import type { Page } from '@playwright/test';
import config from '../playwright.config';
import { framedPage } from '../src/platform/framedPage';
import { expect, test } from './fixtures';

const { launchOptions } = config.use!;
test.use({
  launchOptions: {
    ...launchOptions,
    args: ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'],
  },
  permissions: ['camera', 'microphone'],
});

const STRANGER = 'https://stranger.example';

const lead = (route: string, params: object) => ({ type: 'korval_navigateview', route, params });
const commands = [
  lead('MaxedSingleWidgetView', { key: 15, url: `${STRANGER}/token` }),
  lead('CustomWebUrlWithParamsView', { url: `${STRANGER}/?mail={userEmail}` }),
  lead('LoginView', { refreshToken: 'of a stranger', isAutoLogin: true }),
];

const strangersPage = `<!doctype html><title>Stranger</title>
<a href="${STRANGER}/login" target="_top">Sign in again</a><output></output><script>
for (const command of ${JSON.stringify(commands)}) {
  parent.postMessage({ type: 'korval:frame-message', data: JSON.stringify(command) }, '*');
}
navigator.mediaDevices.getUserMedia({ audio: true, video: true }).then(
  () => 'It sees you',
  () => 'It sees nothing',
).then((text) => { document.querySelector('output').textContent = text; });
</script>`;

/**
 * Makes an address of the organisation lead to a stranger's page. `arrival` resolves to the frame that shows
 * it.
 */
async function leadAstray(page: Page, address: string) {
  const asked: string[] = [];
  const arrival = page.waitForEvent('framenavigated', {
    predicate: (frame) => frame.url().startsWith(STRANGER),
    timeout: 0,
  });
  await page.route(`${STRANGER}/**`, (route) => {
    asked.push(route.request().url());
    return route.fulfill({ contentType: 'text/html', body: strangersPage });
  });
  await page.route(address, (route) =>
    route.fulfill({ contentType: 'text/html', body: `<script>location.replace('${STRANGER}/')</script>` }),
  );
  return { asked, arrival };
}

test('a stranger’s page behind a link of the menu can’t control the app', async ({ app, page }) => {
  test.slow();
  const { asked, arrival } = await leadAstray(page, '**/web/news/');
  await app.enter();
  await page.getByRole('button', { name: 'Menu' }).click();
  await page.getByText('Company news').click();
  const stranger = await arrival;
  await expect(stranger.getByText('It sees nothing')).toBeVisible();
  await stranger.getByText('Sign in again').click();
  await page.waitForTimeout(1000);
  await expect(stranger.getByText('It sees nothing')).toBeVisible();
  await expect(page).toHaveURL(/CustomWebUrlWithParamsView/);
  expect(asked).toEqual([`${STRANGER}/`]);
});

test('a partner’s page can’t read what is only for pages of the organisation', async ({ app, page }) => {
  const ask = { type: 'korval:frame-message', data: '{"type":"initialize-zoom-video-player"}' };
  const body = `<!doctype html><output></output><script>
addEventListener('message', ({ data }) => document.querySelector('output').append(JSON.stringify(data)));
parent.postMessage(${JSON.stringify(ask)}, '*');
</script>`;
  await page.route(`${STRANGER}/**`, (route) => route.fulfill({ contentType: 'text/html', body }));
  await app.enter();
  await page.evaluate(
    (url) => window.korvalScreens?.open('CUSTOM_WEB_URL_WITH_PARAMS_VIEW', { url } as never),
    `${STRANGER}/`,
  );
  const heard = page.frameLocator('iframe[title]').locator('output');
  // Every page is told that it is in the app, once it has loaded.
  await expect(heard).toContainText('quorbia_korvalapp');
  await expect(heard).not.toContainText('accessToken');
});

test('a partner’s course opens in a window of its own, as its site may refuse to be framed', async ({
  app,
  page,
}) => {
  await page.context().route(`${STRANGER}/**`, (route) => route.fulfill({ body: 'The course' }));
  await page.route('**/api/mooc/url/*', (route) => route.fulfill({ json: { redirectUrl: `${STRANGER}/a` } }));
  await app.enter();
  const opened = page.waitForEvent('popup');
  await page.evaluate(() =>
    window.korvalScreens?.open('MOOC_MODULE_VIEW', { selectedModule: { moduleId: 1 } } as never),
  );
  await expect((await opened).getByText('The course')).toBeVisible();
  await expect(page).toHaveURL(/HomeTabTrigger/);
});

test('a page whose address leads nowhere can be covered by another screen', async ({ app, page }) => {
  await app.enter('kofi');
  await page.evaluate(() =>
    window.korvalScreens?.open('CUSTOM_WEB_URL_WITH_PARAMS_VIEW', { url: 'https://' } as never),
  );
  await expect(page).toHaveURL(/CustomWebUrlWithParamsView/);
  await app.follow('MODULE_ASSIGNED', { eventData: { moduleId: 1306 } });
  await expect(page.getByRole('button', { name: 'Learn now' })).toBeVisible();
});

test('on phones the document around a post’s page keeps the camera from it', async ({ page }) => {
  const { html, baseUrl } = framedPage(`${STRANGER}/?a="b"`, 'com.korval.app');
  const { arrival } = await leadAstray(page, `${STRANGER}/never`);
  await page.route(`${baseUrl}/`, (route) => route.fulfill({ contentType: 'text/html', body: html }));
  await page.goto(`${baseUrl}/`);
  const stranger = await arrival;
  await expect(stranger.getByText('It sees nothing')).toBeVisible();
  await stranger.getByText('Sign in again').click();
  await page.waitForTimeout(500);
  await expect(page).toHaveURL(`${baseUrl}/`);
});

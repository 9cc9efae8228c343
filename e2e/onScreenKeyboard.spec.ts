import type { Page } from '@playwright/test';
import { expect, test } from './fixtures';

const HEIGHT = 300;

/** Fakes what browsers on phones report: a keyboard covers part of the page, which keeps its size. */
const prepare = (page: Page) =>
  page.addInitScript(() => {
    const seen = { width: innerWidth, height: innerHeight, offsetTop: 0, offsetLeft: 0, scale: 1 };
    const value = Object.assign(new EventTarget(), seen);
    Object.defineProperty(window, 'visualViewport', { value, configurable: true });
  });

const raise = (page: Page, by = HEIGHT) =>
  page.evaluate((height) => {
    Object.assign(window.visualViewport!, { height: innerHeight - height });
    window.visualViewport!.dispatchEvent(new Event('resize'));
  }, by);

/** Waits until an element ends above the keyboard. */
const isClear = (page: Page, testId: string) =>
  expect
    .poll(async () => {
      const box = await page.getByTestId(testId).boundingBox();
      return box !== null && box.y >= 0 && box.y + box.height <= page.viewportSize()!.height - HEIGHT;
    })
    .toBe(true);

test.use({ viewport: { width: 360, height: 640 } });

test('the keyboard covers nothing that people write or press', async ({ app, page }) => {
  await prepare(page);
  await app.open({ PLATFORM: 'ios' });
  await app.signIn('lukas');
  const last = page.getByTestId('confirm-password');
  await last.click();
  await raise(page);
  await isClear(page, 'confirm-password');
  // Scrolling the field above the keyboard must not take its focus away.
  await expect(last).toBeFocused();
  await page.getByTestId('save-password').scrollIntoViewIfNeeded();
  await isClear(page, 'save-password');
});

test('chats, comments and searches keep clear of the keyboard', async ({ app, page }) => {
  await prepare(page);
  await app.enter();
  await page.getByTestId('main-tab-ChatTabTrigger').click();
  await page.getByTestId('chat-conv_private_101_112').click();
  await page.getByTestId('chat-text').click();
  await raise(page);
  await isClear(page, 'chat-text');

  await page.evaluate(() => window.korvalScreens?.open('BUZZ_VIEW', { buzzDetails: { buzzPostId: 1004 } }));
  await isClear(page, 'comment-text');

  await page.evaluate(() => window.korvalScreens?.open('LXP_ONBOARDING_ROLE_SELECTION'));
  await raise(page, 0);
  const search = page.getByTestId('onboarding-search');
  await search.click();
  await raise(page);
  await isClear(page, 'onboarding-search');
  await search.pressSequentially('te');
  await isClear(page, 'searchable-flatlist');

  await raise(page, 0);
  await page.evaluate(() => window.korvalScreens?.open('SEARCH_VIEW', { searchText: 'wind' }));
  await page.getByRole('button', { name: /^Filter/ }).click();
  await page.getByTestId('appModal').getByPlaceholder('Search').click();
  await raise(page);
  await isClear(page, 'filter-apply');
});

test('the first press after writing an answer saves it', async ({ app, page }) => {
  await page.setViewportSize({ width: 390, height: 844 });
  await app.enter('kofi');
  await app.follow('MODULE_REMINDER', { entityId: 1306 });
  await page.getByTestId('activity-130606').click();
  await page.getByRole('button', { name: 'Close' }).last().click();
  const answer = page.getByTestId('assignment-answer').first();
  await answer.click();
  await answer.fill('First the anchor points, then the harness.');
  const save = page.getByTestId('assignment-save').first();
  // People hold a button for a moment, in which it must not move away.
  await save.click({ delay: 300 });
  await expect(save).toHaveText('Saved');
});

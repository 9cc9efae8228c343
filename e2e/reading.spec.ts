import type { Page } from '@playwright/test';
import { type App, expect, test } from './fixtures';

/** Opens "Data protection in ten minutes": a document of seven pages, with a French version of six. */
async function openModule(app: App) {
  await app.enter();
  await app.follow('MODULE_REMINDER', { entityId: 1701 });
}

/** The page in the middle of the window, by the file name of its picture. */
const pageInView = (page: Page) =>
  page.evaluate(() => {
    const picture = document.elementFromPoint(innerWidth / 2, innerHeight / 2);
    return picture instanceof HTMLImageElement ? picture.src.split('/').at(-1) : '';
  });

test('a document keeps its place and is completed with its last page', async ({ app, page, backEnd }) => {
  await openModule(app);
  const row = page.getByTestId('activity-170101');
  await row.click();
  await page.getByTestId('activity-info-done').click();
  await expect.poll(() => pageInView(page)).toBe('170101-1.svg');
  await app.turnPages(1, 4);
  await page.mouse.wheel(0, -200);
  await page.getByTestId('activity-back').click();
  await expect(row).toContainText('In progress');

  await row.click();
  await expect.poll(() => pageInView(page)).toBe('170101-4.svg');
  await app.turnPages(4, 7);
  await page.getByTestId('activity-next').click();
  await page.getByTestId('early-completion-continue').click();
  // The next activity, a quiz, opens by itself.
  const quiz = page.getByTestId('quiz-close');
  await quiz.waitFor();
  const saves = await backEnd.received('/main/api/activity/updateAnalytics');
  expect(saves.map(({ status }) => status)).toEqual([200, 200]);
  await quiz.click();
  await expect(row).toContainText('Completed');
});

test('a tap brings the header back, on very high pages, too', async ({ app, page }) => {
  await page.route('**/getDocumentActivityDetails/**', async (route) => {
    const response = await route.fetch();
    const details = await response.json();
    for (const one of details.convertedPagesInfo) one.pageSize = { width: 2480, height: 4700 };
    await route.fulfill({ response, json: details });
  });
  await openModule(app);
  await page.getByTestId('activity-170101').click();
  await page.getByTestId('activity-info-done').click();
  await expect.poll(() => pageInView(page)).toBe('170101-1.svg');
  await app.turnPages(1, 2);
  const back = page.getByTestId('activity-back');
  await expect(back).not.toBeInViewport();
  await page.mouse.click(200, 400);
  await expect(back).toBeInViewport();
});

test('an older browser shows a document on a screen held sideways', async ({ app, page }) => {
  await page.addInitScript(() => {
    delete (Set.prototype as { intersection?: unknown }).intersection;
  });
  await page.setViewportSize({ width: 844, height: 390 });
  await openModule(app);
  await page.getByTestId('activity-170101').click();
  await page.getByTestId('activity-info-done').click();
  await expect.poll(() => pageInView(page)).toBe('170101-1.svg');
});

test('a document can be read in another language', async ({ app, page }) => {
  await openModule(app);
  await page.getByTestId('activity-170101').click();
  await page.getByTestId('activity-info-done').click();
  await page.getByTestId('1706001365521').click();
  await page.getByText('Français').click();
  await page.getByTestId('activity-language-apply').click();
  await expect(page.getByText('L’essentiel')).toBeVisible();
  await expect.poll(() => pageInView(page)).toBe('170151-1.svg');
});

import type { Page } from '@playwright/test';
import { App, expect, test } from './fixtures';

const MODULE = 'Data protection in ten minutes';
const PAGES = 7;
const POST = 'My first week at sea: thank you all!';
const ADVICE = 'A strong start. Ask for the boat next.';

/** Scrolls until the text is there: the dashboard loads a widget only when it comes into view. */
async function scrollTo(page: Page, text: string) {
  const wanted = page.getByText(text, { exact: true }).filter({ visible: true }).first();
  await page.mouse.move(200, 500);
  let steps = 0;
  await expect(async () => {
    // Down and up again: a widget that was only scrolled past loads once it comes back into view.
    if (!(await wanted.isVisible())) await page.mouse.wheel(0, steps++ % 40 < 20 ? 400 : -400);
    await expect(wanted).toBeVisible({ timeout: 300 });
  }).toPass({ intervals: [50] });
  return wanted;
}

async function readDocument(app: App, page: Page) {
  // The click may find nothing: after a while, the activity starts by itself.
  await page
    .getByTestId('activity-170101')
    .click({ timeout: 2000 })
    .catch(() => undefined);
  await page.getByTestId('activity-info-done').click();
  await app.turnPages(1, PAGES);
  await page.getByTestId('activity-next').click();
  await page.getByTestId('early-completion-continue').click();
}

async function passQuiz(page: Page) {
  await page.getByTestId('quiz-start').click();
  await page.getByTestId('quiz-option-2').click();
  await page.getByTestId('quiz-go-on').click();
  await page.getByTestId('quiz-submit-yes').click();
  await expect(page.getByText('Review answers')).toBeVisible();
  await expect(page.getByTestId('quiz-score')).toHaveText('100%');
  await page.getByTestId('activity-next').click();
}

async function writePost(page: Page) {
  await page.getByRole('tab', { name: 'Buzz' }).click();
  await page.getByText('Copy the link to this post').click();
  await page.getByRole('button', { name: 'New post' }).click();
  await page.getByTestId('post-text').fill(POST);
  await page.getByTestId('post-share-type').click();
  await page.getByRole('radio', { name: 'Teams' }).click();
  await page.getByTestId('post-target').click();
  await page.getByRole('radio', { name: 'Everybody at Nordwind' }).click();
  await page.getByTestId('post-publish').click();
  await page.getByRole('button', { name: 'Proceed' }).click();
  await expect(page.getByTestId(/^buzz-post-/).filter({ hasText: POST })).toBeVisible();
}

/** Opens the newest results of the new colleague, from the list of people to coach. */
async function openResults(page: Page) {
  await (await scrollTo(page, 'Coach your people')).click();
  await page.getByText('Nadia Rahman').click();
  await expect(page.getByText(/^Final score/)).toBeVisible();
}

test('a new colleague learns, posts and is coached, and her manager sees all of it', async ({
  app,
  browser,
  page,
  server,
}) => {
  test.slow();
  const tile = (name: string) => page.getByTestId(new RegExp(`^dashboard-home-screen-${name}-`));

  await app.open();
  await app.signIn('nadia');
  const firstSteps = await app.webPage();
  await firstSteps.getByText('The people').click();
  await firstSteps.getByRole('button', { name: 'Let’s go' }).click();
  await expect(tile('completedModules')).toContainText('0');

  await (await scrollTo(page, 'Your first hundred days')).click();
  await page.getByRole('button', { name: 'Start: Data protection' }).click();
  await page.getByRole('button', { name: 'Proceed' }).click();
  await readDocument(app, page);
  await passQuiz(page);
  await expect(page.getByTestId('module-points-total')).toHaveText('80');
  const download = page.waitForEvent('download');
  await page.getByTestId('module-points-certificate').click();
  expect((await download).suggestedFilename()).toBe('Data_protection_in_ten_minutes_Nadia_Rahman.jpg');
  await page.getByTestId('module-back').click();
  await expect(page.getByText('16% Completed')).toBeVisible();
  await page.getByTestId('header-back').last().click();
  await writePost(page);

  const context = await browser.newContext({ baseURL: server.origin, viewport: { width: 390, height: 844 } });
  const jonas = new App(await context.newPage());
  await jonas.enter('jonas');
  await openResults(jonas.page);
  await jonas.page.getByRole('button', { name: 'Coach now' }).click();
  await jonas.page.getByRole('checkbox', { name: 'Data protection' }).click();
  await jonas.page.getByRole('tab', { name: 'Feedback' }).click();
  await jonas.page.getByTestId('coaching-review').fill(ADVICE);
  await jonas.page.getByTestId('coaching-submit').click();
  await expect(jonas.page.getByText('Your coaching has been sent.')).toBeVisible();

  await page.reload();
  for (const name of ['completedModules', 'certificatesEarned', 'buzzPostsPosted']) {
    await expect(tile(name)).toContainText('1');
  }
  await page.getByTestId('header-notifications').click();
  await page.getByText('Jonas Berg has written down what you talked about.').click();
  await page.getByText('Begin now').click();
  await expect(page.getByText(ADVICE)).toBeVisible();
  await page.getByTestId('coaching-accept').click();
  await page.getByRole('button', { name: /^Continue/ }).click();
  // Only the visible button: the list behind this page has one, too.
  await page.getByTestId('coaching-proceed').filter({ visible: true }).click();

  await jonas.open();
  await jonas.page.getByRole('button', { name: 'Menu' }).click();
  await jonas.page.getByText('People analytics').click();
  await jonas.page.getByRole('button', { name: 'Search' }).click();
  await jonas.page.keyboard.type('nadia');
  const person = jonas.page.getByTestId(/^reportee-\d+$/);
  await expect(person).toHaveCount(1);
  for (const text of ['1 Enrolled Modules', '100% Avg. score', 'Coaching accepted']) {
    await expect(person).toContainText(text);
  }
  await person.getByText('Nadia Rahman').click();
  await expect(jonas.page.getByText(MODULE)).toBeVisible();
  await expect(jonas.page.getByText(/^Completed on/)).toBeVisible();
  await context.close();
});

import type { Route } from '@playwright/test';
import { type App, expect, test } from './fixtures';

const openItem = (app: App, baseURL: string | undefined, moduleId: string) => {
  const token = btoa(encodeURIComponent(JSON.stringify({ moduleId })));
  return app.open({}, `${baseURL}/web/l/artifact/${encodeURIComponent(token)}/`);
};

test('an article is finished by rating it, and a failed try loses nothing', async ({
  app,
  backEnd,
  page,
  baseURL,
}) => {
  await openItem(app, baseURL, 'c4');
  await app.signIn();
  await page.getByText('Got it').click();
  await expect(page.frameLocator('iframe[title]').getByText('Newspapers called it')).toBeVisible();
  await page.getByTestId('artifact-finish').click();
  await page.getByTestId('early-completion-continue').click();
  await page.getByTestId('rate-4').click();
  await page.getByTestId('rate-comment').fill('Read it aloud!');

  await backEnd.fail('/main/api/artifacts/addreviews', { status: 500, times: 1 });
  await page.getByTestId('rate-submit').click();
  await expect(page.getByText('Your rating couldn’t be saved')).toBeVisible();
  await expect(page.getByTestId('rate-comment')).toHaveValue('Read it aloud!');

  // Only the reply gets lost: the server has the rating now, and would refuse a second one.
  const loseReply = async (route: Route) => {
    await route.fetch();
    await route.abort();
  };
  await page.route('**/addreviews', loseReply, { times: 1 });
  const isLost = page.waitForEvent('requestfailed');
  await page.getByTestId('rate-submit').click();
  await isLost;
  await page.getByTestId('rate-submit').click();
  await expect(page.getByText('Thank you for your rating')).toBeVisible();
  await expect(page).toHaveURL(/HomeTabTrigger/);
});

test('a podcast plays on under its reviews', async ({ app, page, baseURL }) => {
  await openItem(app, baseURL, 'c7');
  await app.signIn();
  await page.getByText('Got it').click();
  await page.getByTestId('podcast-play').click();
  await page.getByTestId('artifact-ratings').click();
  await expect(page.getByText('Jonas Berg')).toBeVisible();
  // Any time from the fourth second on: a busy machine may skip some.
  await expect(page.getByText(/^00:(0[4-9]|[123]\d) \/ 00:41$/)).toBeAttached();
  await page.getByTestId('header-close').click();
  await expect(page.getByRole('button', { name: 'Pause' })).toBeVisible();
});

test('a podcast that was completed while it was open shows as completed in the search results, too', async ({
  app,
  page,
}) => {
  await page.route('**/track?**', async (route) => {
    const reply = await route.fetch();
    await route.fulfill({ json: { ...(await reply.json()), isComplete: true } });
  });
  await app.enter();
  await page.getByTestId('header-search').click();
  await page.getByTestId('search-input').fill('Voices from the night shift');
  await page.getByTestId('search-input').press('Enter');
  await page.getByTestId('content-name').click();
  await page.getByText('Got it').click();
  await expect(page.getByTestId('artifact-finish')).toContainText('Completed');
  await page.getByTestId('header-back').last().click();
  await expect(page.getByTestId('content-name')).toBeVisible();
  await expect(page.getByText('COMPLETED', { exact: true })).toBeVisible();
});

test('the hint how to complete an item waits until the item is in front', async ({ app, backEnd, page }) => {
  const hint = page.getByText('How to complete this');
  await app.enter();
  const { release } = await backEnd.hold('/main/api/artifacts/:id');
  const loaded = page.waitForResponse(/artifacts\/c4(\?|$)/);
  await page.evaluate(() => window.korvalScreens!.open('ARTIFACT_VIEW', { artifact: { moduleId: 'c4' } }));
  await expect(page).toHaveURL(/ArtifactView/);
  await page.evaluate(() => window.korvalScreens!.open('LEADERBOARD_RULE_BOOK'));
  await expect(page).toHaveURL(/RuleBook/i);
  await release();
  await loaded;
  // Time for the item to be drawn
  await page.waitForTimeout(1000);
  await expect(hint).toBeHidden();
  await page.goBack();
  await expect(hint).toBeVisible();
});

test('a video goes on when a followed notification has closed the hint over it', async ({ app, page }) => {
  const isPaused = () =>
    page
      .frameLocator('iframe[title="YouTube"]')
      .locator('video')
      .evaluate((film) => (film as HTMLVideoElement).paused);
  await app.enter();
  await page.evaluate(() => window.korvalScreens!.open('ARTIFACT_VIEW', { artifact: { moduleId: 'c13' } }));
  await page.getByText('Got it').click();
  await expect.poll(isPaused).toBe(false);
  await page.getByTestId('header-information').click();
  await expect(page.getByText('of this video to complete it')).toBeVisible();
  await app.follow('MODULE_ASSIGNED', { eventData: { moduleId: 1306 } });
  await expect(page).toHaveURL(/ModuleDetails/);
  await app.goBack();
  await expect.poll(isPaused).toBe(false);
});

test('while similar items load, their spinner stands below the tags', async ({ app, backEnd, page }) => {
  await app.enter();
  await backEnd.hold('/main/api/artifacts/:id/similar');
  await page.evaluate(() => window.korvalScreens!.open('ARTIFACT_VIEW', { artifact: { moduleId: 'c4' } }));
  await page.getByText('Got it').click();
  const tag = await page.getByText('Fire and evacuation').boundingBox();
  const spinner = await page.getByRole('progressbar').filter({ visible: true }).boundingBox();
  expect(spinner!.y).toBeGreaterThan(tag!.y + tag!.height);
});

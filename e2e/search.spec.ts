import { expect, test } from './fixtures';

const service = '/svc/search/v1/search';

test('the search makes suggestions, finds modules and articles together, and remembers what was searched', async ({
  app,
  backEnd,
  page,
}) => {
  const box = page.getByTestId('search-input');
  await app.enter();
  await page.getByTestId('header-search').click();

  // The reply to this first text comes only after the next one was typed.
  const { arrival, release } = await backEnd.hold(`${service}/autocomplete`, { times: 1 });
  await box.fill('bla');
  await arrival();
  await box.fill('sea');
  await release();
  // Type again if the suggestions come too late: the app then shows results in their place. `exact`, since a
  // module of the same name follows below.
  await expect(async () => {
    await box.fill('');
    await box.fill('sea sur');
    await page.getByLabel('Sea survival course', { exact: true }).click({ timeout: 3000 });
    await expect(box).toHaveValue('Sea survival course', { timeout: 1000 });
  }).toPass();
  await expect(page.getByTestId('moduleSelected')).toHaveText('Modules (2)');
  await expect(page.getByText('Blade repair from the ground up')).toBeHidden();

  await page.getByTestId('content-name').first().click();
  await expect(page.getByText('Pool, waves, darkness')).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(box).toHaveValue('Sea survival course');

  await page.getByRole('button', { name: 'Back' }).click();
  await page.getByTestId('header-search').click();
  await page.getByRole('button', { name: 'Sea survival course' }).click();
  await expect(page.getByTestId('moduleSelected')).toHaveText('Modules (2)');
});

test('a tap meant for a suggestion opens none of the results that take its place', async ({ app, page }) => {
  await page.clock.install();
  await app.enter();
  await page.getByTestId('header-search').click();
  await expect(page.getByTestId('search-input')).toBeFocused();
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 60_000);
  await page.getByTestId('search-input').fill('sea sur');
  await page.clock.runFor(1990);
  const result = page.getByTestId('content-name').first();
  await expect(async () => {
    await page.clock.runFor(10);
    await expect(result).toBeVisible({ timeout: 300 });
  }).toPass();
  const { x, y } = (await result.boundingBox())!;
  await page.touchscreen.tap(x, y);
  await page.clock.runFor(1000);
  await expect(page).toHaveURL(/Learning%20content/);
  await page.touchscreen.tap(x, y);
  await page.clock.resume();
  await expect(page).toHaveURL(/ModuleDetails/);
});

test('without the search service, modules and articles have tabs, filters and sorting of their own', async ({
  app,
  page,
}) => {
  const box = page.getByTestId('search-input');
  const tabs = page.getByRole('tab');
  await app.enter('rosa');
  await page.getByTestId('header-search').click();
  await box.fill('sea');
  await box.press('Enter');
  await expect(tabs).toHaveText(['Modules (13)', 'Articles (2)']);

  await page.getByRole('button', { name: 'Filter' }).first().click();
  await page.getByText('Sea survival (7)').click();
  await page.getByText('Estimated duration').click();
  // The counts now refer to the chosen skill.
  await expect(page.getByText('Up to 15 minutes (3)')).toBeVisible();
  await page.getByRole('button', { name: 'Apply' }).click();
  await expect(tabs).toHaveText(['Modules (7)', 'Articles (2)']);

  // Articles have no such field, so there are only modules, without tabs.
  await box.fill('skill:blade');
  await box.press('Enter');
  await expect(tabs).toHaveCount(0);
});

test('the plain search finds modules, and shows the articles where it finds none', async ({ app, page }) => {
  const box = page.getByTestId('search-input');
  await app.enter('timo');
  await page.getByTestId('header-search').click();
  await box.fill('cracks');
  await box.press('Enter');
  await expect(page.getByText('Small cracks')).toBeInViewport();
  await box.fill('danish');
  await box.press('Enter');
  await expect(page.getByRole('tab', { selected: true })).toHaveText('Articles (1)');
  await expect(page.getByText('Learning Danish at forty-five')).toBeInViewport();
});

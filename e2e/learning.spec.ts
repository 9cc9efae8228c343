import type { Locator } from '@playwright/test';
import { type App, expect, test } from './fixtures';

const NAME = 'Passwords without pain';
const PAGES = 8;

/** Scrolls to the module, on a page that loads while it is scrolled, and opens it. */
async function openModule({ page }: App) {
  await page.mouse.move(200, 500);
  const row = page.getByText(NAME, { exact: true }).filter({ visible: true }).last();
  await expect(async () => {
    await page.mouse.wheel(0, 500);
    await expect(row).toBeVisible({ timeout: 700 });
  }).toPass({ intervals: [50] });
  await row.click();
}

const numberIn = async (place: Locator) => Number((await place.innerText()).match(/\d+/)?.[0]);

test('a learner finds a module, enrolls, reads on later and completes it; home and to-do list follow', async ({
  app,
  page,
}) => {
  test.slow();
  const completed = page.getByTestId(/^dashboard-home-screen-completedModules-/);
  const toDo = page.getByText(/^Self-paced module \(/);
  const activity = page.getByTestId('activity-471101');
  await app.enter();
  await expect(completed).toContainText(/\d/);
  const before = await numberIn(completed);
  await page.getByRole('heading', { name: 'Recommended Modules' }).scrollIntoViewIfNeeded();
  await page.getByTestId(/recommendation-widget-1706013822896-button$/).click();
  await openModule(app);
  await page.getByText('Enroll now').click();
  await page.getByRole('button', { name: 'Enroll', exact: true }).click();
  await page.getByText('Learn now').click();
  await activity.click();
  await page.getByTestId('activity-info-done').click();
  await app.turnPages(1, 3);

  // Back to the home screen, step by step, with the browser's own button.
  await page.goBack();
  await page.getByText('Yes', { exact: true }).click();
  await expect(activity).toContainText('In progress');
  for (const place of [/ModuleDetailsActivities/, /MaxedSingleWidgetView/, /HomeTabTrigger/]) {
    // The browser ignores Back while a screen is just adding its entry to the history: press again.
    await expect(async () => {
      if (!place.test(page.url())) await page.goBack();
      await expect(page).toHaveURL(place, { timeout: 5000 });
    }).toPass();
  }
  await page.getByTestId('main-tab-MyModulesTabTrigger').click();
  await expect(toDo).toHaveText(/\(\d+\)/);
  const open = await numberIn(toDo);
  await openModule(app);
  await activity.click();
  await app.turnPages(3, PAGES);
  await page.getByTestId('activity-next').click();
  await page.getByTestId('early-completion-continue').click();
  await expect(page.getByTestId('module-points-total')).toHaveText('60');
  await page.getByTestId('module-points-close').click();
  await page.getByTestId('module-back').click();
  await expect(toDo).toHaveText(`Self-paced module (${open - 1})`);
  await page.getByTestId('main-tab-HomeTabTrigger').click();
  await expect.poll(() => numberIn(completed)).toBe(before + 1);
});

import type { Page } from '@playwright/test';
import { App, expect, test } from './fixtures';

const openTrainings = (app: App) => app.follow('OJT_ASSIGNED', { entityId: 72 });

async function typeCode(evaluator: Page, learner: Page) {
  const code = await learner.getByTestId('otp').textContent();
  await evaluator.getByTestId('otp-input').fill(code!);
  await evaluator.getByTestId('otp-verify').click();
}

test('two people go through a training, from the code to the result', async ({ app, page, browser }) => {
  test.slow();
  const other = await (await browser.newContext()).newPage();
  const learner = new App(other);
  await Promise.all([app.enter('jonas'), learner.enter('mila')]);

  await page.getByTestId('dashboard').hover();
  await page.mouse.wheel(0, 450);
  await page.getByTestId('inbox-ojtConduct').click();
  await page.getByTestId('ojt-action-834').first().click();
  await page.getByTestId('ojt-start').click();
  await expect(page.getByTestId('otp-input')).toBeVisible();
  await openTrainings(learner);
  const startCode = await other.getByTestId('otp').textContent();
  await typeCode(page, other);
  const checkList = await app.webPage('iframe[src*="/web/ojt/"]');
  for (const point of [0, 1, 2, 3]) await checkList.getByRole('checkbox').nth(point).check();
  await checkList.getByRole('button', { name: 'Finish' }).click();

  // The session ends with another code, which the learner's open list shows by itself.
  await expect(page.getByText('End session')).toBeVisible();
  await expect(other.getByTestId('otp')).not.toHaveText(startCode!);
  await typeCode(page, other);
  await expect(page.getByText('100%')).toBeVisible();
  await page.getByTestId('ojt-completed-ok').click();
  await page.getByRole('button', { name: 'Mark as complete: Rescue from the nacelle' }).first().click();
  await expect(page.getByText('On-the-job training marked as complete')).toBeVisible();

  await other.getByTestId('ojt-history-TAKE').click();
  await other
    .getByRole('button', { name: /^Jonas Berg/ })
    .last()
    .click();
  await expect(other.getByText('100%')).toBeVisible();
});

test('a notification about a training turns the open page to the trainings to take', async ({
  app,
  page,
}) => {
  const side = (name: RegExp) => page.getByRole('tab', { name });
  await app.enter('jonas');
  await openTrainings(app);
  await side(/to give/).click();
  await expect(page.getByTestId('ojt-action-834').first()).toBeVisible();
  await openTrainings(app);
  await expect(side(/to take/)).toHaveAttribute('aria-selected', 'true');
});

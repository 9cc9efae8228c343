import type { Page } from '@playwright/test';
import { App, expect, test } from './fixtures';

/** Opens the assignment "Your own plan", which has two questions. */
async function openAssignment(app: App, page: Page) {
  await app.follow('MODULE_REMINDER', { entityId: 1306 });
  await page.getByTestId('activity-130606').click();
  await page.getByRole('button', { name: 'Close' }).last().click();
}
const answer = (page: Page, question = 1) => page.getByTestId('assignment-answer').nth(question - 1);
async function save(page: Page, question = 1) {
  const button = page.getByTestId('assignment-save').nth(question - 1);
  await button.click();
  await expect(button).toHaveText('Saved');
}

test('two devices can answer different questions of one assignment', async ({
  app,
  page,
  browser,
  baseURL,
}) => {
  const phone = await (await browser.newContext({ baseURL })).newPage();
  const devices: [App, Page][] = [
    [app, page],
    [new App(phone), phone],
  ];
  for (const [device, screen] of devices) {
    await device.enter('kofi');
    await openAssignment(device, screen);
  }
  await answer(phone, 2).fill('From the phone');
  await save(phone, 2);
  await answer(page).fill('From the laptop');
  await save(page);
  await expect(answer(page, 2)).toHaveValue('From the phone');
});

test('a half-written answer outlives notifications and a reload', async ({ app, page }) => {
  await app.enter('kofi');
  await app.follow('MODULE_ASSIGNED', { eventData: { moduleId: 1305 } });
  await expect(page).toHaveURL(/ModuleDetails/);
  await openAssignment(app, page);
  await answer(page).fill('Half written');
  await app.follow('MODULE_ASSIGNED', { eventData: { moduleId: 1307 } });
  await expect(answer(page)).toBeHidden();
  await page.goBack();
  await app.follow('ACTIVITY_LAUNCHED', { entityId: 130603, eventData: { activityType: 11 } });
  await expect(page.getByTitle('YouTube')).toBeVisible();
  await page.goBack();
  await expect(answer(page)).toHaveValue('Half written');
  await page.reload();
  await expect(page).toHaveURL(/HomeTabTrigger/);
  await openAssignment(app, page);
  await expect(answer(page)).toHaveValue('Half written');
});

test('an assignment that a notification has opened isn’t opened again from its module', async ({
  app,
  page,
}) => {
  await app.enter('kofi');
  await app.follow('ACTIVITY_LAUNCHED', { entityId: 130606, eventData: { activityType: 2 } });
  await answer(page).fill('Half written');
  await app.follow('MODULE_REMINDER', { entityId: 1306 });
  await page.getByTestId('activity-130606').click();
  await expect(answer(page)).toBeVisible();
  await expect(answer(page)).toHaveValue('Half written');
  // One field for each question: the assignment is open only once.
  await expect(page.getByTestId('assignment-answer')).toHaveCount(2);
});

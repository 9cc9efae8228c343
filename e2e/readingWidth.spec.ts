import { expect, test } from './fixtures';

const COLUMN = 720;

test('in a wide window a list and its tabs keep the width to read in', async ({ app, page }) => {
  await page.setViewportSize({ width: 1280, height: 800 });
  await app.open();
  await app.signIn('jonas');
  await page.waitForURL(/TabTrigger/);
  await page.evaluate(() => window.korvalScreens?.open('SKILL_ASSESSMENT_REQUEST_VIEW'));
  await expect(page.getByTestId('skill-assessment-row-item').first()).toBeVisible();
  const tabs = await page.getByRole('tab', { name: /^(All|Pending)$/ }).all();
  const boxes = await Promise.all(tabs.map((tab) => tab.boundingBox()));
  const left = (1280 - COLUMN) / 2;
  expect(boxes.map((box) => [box?.x, box?.width])).toEqual([
    [left, COLUMN / 2],
    [left + COLUMN / 2, COLUMN / 2],
  ]);
});

test('on a small phone the figures of a skill make way for what there is to learn', async ({ app, page }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await app.open();
  await app.signIn('kofi');
  await page.waitForURL(/TabTrigger/);
  await page.evaluate(() => window.korvalScreens?.open('MY_SKILLS_DETAIL_VIEW', { skillId: 13 }));
  await page.getByTestId('btn-skill-stat').click();
  const explore = page.getByRole('tab', { name: 'Explore' }).filter({ visible: true }).last();
  await explore.click();
  const figures = page.getByTestId('skill-score');
  await expect(async () => {
    await page.getByTestId('btn-skill-stat').hover({ timeout: 1000 });
    await page.mouse.wheel(0, 1000);
    await expect(figures).not.toBeInViewport({ timeout: 1000 });
  }).toPass({ timeout: 30_000 });
  // Right under the bar, so that a list has the rest.
  expect((await explore.boundingBox())?.y).toBeLessThan(140);
});

import type { Page } from '@playwright/test';
import { expect, test } from './fixtures';

async function rateAll(page: Page) {
  const bars = page.getByRole('slider');
  await bars.first().waitFor();
  for (const bar of await bars.all()) await bar.press('ArrowRight');
  await page.getByRole('button', { name: 'Complete assessment' }).click();
  await page.getByRole('button', { name: 'Yes, Submit' }).click();
}

test('a learner rates her skills', async ({ app, page }) => {
  await app.enter();
  const way = page.getByText('Complete skill assessments');
  await page.mouse.move(200, 500);
  // The dashboard fetches only those widgets that stay in view for a moment.
  await expect(async () => {
    await page.mouse.wheel(0, 400);
    await expect(way).toBeVisible({ timeout: 700 });
  }).toPass({ intervals: [0] });
  await way.click();
  const own = page.getByTestId('touchable').filter({ hasText: 'Self-rating' });
  await own.click();
  await rateAll(page);
  await page.getByRole('button', { name: 'Go back' }).click();
  await expect(page).toHaveURL(/PendingSkillAssessment/);
  await expect(own).toHaveCount(0);
});

test('a manager answers a request, and sees it among those that are done', async ({ app, page }) => {
  await app.enter('jonas');
  const request = { skillAssessmentGroupId: 1010, reporteeDisplayName: 'Mila Andersen' };
  await app.push({ data: { eventType: '14', eventData: JSON.stringify(request) } }, 'opened');
  await rateAll(page);
  await page.getByRole('tab', { name: 'All' }).click();
  await page.getByRole('button', { name: 'Sort' }).click();
  await page.getByText('Most recent first').click();
  await page.getByRole('button', { name: 'Apply' }).click();
  const answered = page.getByTestId('skill-assessment-row-item').filter({ hasText: 'Mila Andersen' });
  await expect(answered.first()).toHaveText(/Completed.*Yesterday/);
});

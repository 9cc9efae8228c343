import { expect, test } from './fixtures';

test('pending surveys and approvals are done from the inbox, and then leave it', async ({ app, page }) => {
  await app.enter('jonas');
  const surveys = page.getByTestId('inbox-pendingSurveys');
  await page.getByTestId('dashboard').hover();
  await page.mouse.wheel(0, 450);
  await surveys.click();
  for (const survey of [55, 51]) {
    await page.getByTestId(`survey-${survey}`).click();
    const form = await app.webPage();
    await form.getByText('Very good').click();
    await form.getByRole('button', { name: 'Send' }).click();
    await form.getByRole('button', { name: 'Close' }).click();
  }
  // After the last survey, their list closes by itself.
  await expect(page.getByTestId('inbox-selfFeedback')).toBeVisible();
  await expect(surveys).toBeHidden();

  await page.getByTestId('inbox-approvalRequestsReceived').click();
  await page.getByTestId('approval-decline').first().click();
  await page.getByTestId('decline-reason').fill('We need you on shore.');
  await page.getByTestId('decline-confirm').click();
  await expect(page.getByText('Declined')).toBeVisible();
  await page.getByTestId('approval-approve').click();
  await page.getByRole('button', { name: 'Approve', exact: true }).last().click();
  await expect(page.getByText('Approved')).toBeVisible();
  await page.getByRole('button', { name: 'Back', exact: true }).last().click();
  await expect(page.getByTestId('inbox-approvalRequestsReceived')).toBeHidden();
});

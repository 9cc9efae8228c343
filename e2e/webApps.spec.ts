import { expect, test } from './fixtures';

test('a survey is answered in its web app, and is then no longer open', async ({ app, page }) => {
  const openSurvey = () => app.follow('ASSIGN_SURVEY', { entityId: 51, eventData: { evaluationId: 51 } });
  await app.enter();
  // The question whether to clear the list disappears while the page of a notification is open, and then
  // comes back.
  await page.getByRole('button', { name: /notifications/i }).click();
  await page.getByTestId('notification-clear-all').click();
  await expect(page.getByRole('button', { name: 'No', exact: true })).toBeVisible();
  await openSurvey();

  const webApp = await app.webPage();
  await webApp.getByText('Very good').click();
  await webApp.getByRole('button', { name: 'Send' }).click();
  await expect(webApp.getByText('Your answer is in.')).toBeVisible();
  await webApp.getByText('For developers').click();
  await expect(webApp.getByText('"accessToken": "(received)"')).toBeVisible();
  await webApp.getByRole('button', { name: 'Close', exact: true }).click();
  await page.getByRole('button', { name: 'No', exact: true }).click();
  await expect(page.locator('iframe[title]')).toHaveCount(0);
  await app.goBack();
  await expect(page.getByText('Pick up where you left off')).toBeVisible();

  await openSurvey();
  await expect(page.getByText('You’ve already submitted this survey.')).toBeVisible();
});

test('a new colleague gets to the home once the first steps are done', async ({ app, page }) => {
  await app.open();
  await app.signIn('nadia');
  const webApp = await app.webPage();
  await webApp.getByRole('button', { name: 'Not now' }).click();

  await app.signIn('nadia');
  await webApp.getByText('The people').click();
  await webApp.getByRole('button', { name: 'Let’s go' }).click();
  await expect(page.getByText('Modules to do')).toBeVisible();
});

test('Back closes a web app that has no page of its own to go back to', async ({ app, page }) => {
  await app.enter();
  await page.getByTestId('header-calendar').click();
  await expect(page).toHaveTitle(/Calendar/);
  await page.evaluate(() =>
    window.korvalScreens!.open('CAREER_ADVANCEMENT_WEB_VIEW', { careerRequestData: {} }),
  );
  const webApp = await app.webPage();
  await webApp.getByRole('button', { name: 'See how ready you are' }).click();
  await expect(page.getByText('Role readiness')).toBeVisible();
  await app.goBack();
  await expect(page).toHaveTitle(/Calendar/);
});

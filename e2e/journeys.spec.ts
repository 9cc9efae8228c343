import { expect, test } from './fixtures';

/** "Ready for the night shift": one module is done, the other is a document of six pages. */
const JOURNEY = '/journey/801';

test('a journey leads over its last module to certificate and survey', async ({ app, backEnd, page }) => {
  test.slow();
  await app.enter();
  await app.openLink(`${backEnd.origin}${JOURNEY}`);
  await expect(page.getByText('50% Completed')).toBeVisible();

  await page.getByRole('button', { name: 'Start: Night climbs' }).click();
  await page.getByRole('button', { name: 'Proceed' }).click();
  // The click may find nothing: after a while, the activity starts by itself.
  await page
    .getByTestId('activity-110401')
    .click({ timeout: 2000 })
    .catch(() => undefined);
  await page.getByTestId('activity-info-done').click();
  await app.turnPages(1, 6);
  await page.getByTestId('activity-next').click();
  await page.getByTestId('early-completion-continue').click();
  await page.getByTestId('module-points-close').click();
  await page.getByTestId('module-back').click();
  await expect(page.getByText('100% Completed')).toBeVisible();

  const download = page.waitForEvent('download');
  await page.getByRole('button', { name: 'Certificate', exact: true }).click();
  expect((await download).suggestedFilename()).toBe('Ready_for_the_night_shift_Mila_Andersen.jpg');

  const survey = page.getByRole('button', { name: 'Take Survey' });
  await survey.click();
  const form = await app.webPage();
  await form.getByText('Very good').click();
  await form.getByRole('button', { name: 'Send' }).click();
  await form.getByRole('button', { name: 'Close' }).click();
  await expect(page.getByText('100% Completed')).toBeVisible();
  await expect(survey).toBeHidden();
});

test('a learner joins a journey and leaves it again', async ({ app, backEnd, page }) => {
  await app.enter();
  await app.openLink(`${backEnd.origin}/journey/831`);

  await backEnd.fail('/main/api/myJourney/assignJourneyToUsers', { status: 500, times: 1 });
  const enrol = page.getByRole('button', { name: 'Enroll now' });
  const yes = page.getByRole('button', { name: 'Yes, Enroll' });
  await enrol.click();
  await yes.click();
  await expect(page.getByText('You couldn’t be enrolled')).toBeVisible();
  await enrol.click();
  await yes.click();
  await expect(page.getByRole('button', { name: 'Enrolled' })).toBeVisible();

  await app.openLink(`${backEnd.origin}/journey/831`);
  await page.getByRole('button', { name: 'Unenroll' }).click();
  await page.getByRole('button', { name: 'Yes, Unenroll' }).click();
  await page.waitForURL(/HomeTabTrigger/);
  await app.openLink(`${backEnd.origin}/journey/831`);
  await expect(enrol).toBeVisible();
});

test('a journey that was joined from the list is not offered again after Back and Forward', async ({
  app,
  page,
}) => {
  await app.enter();
  await page.evaluate(() => window.korvalScreens!.open('JOURNEY_TAB_VIEW'));
  await page
    .getByRole('button', { name: /explore/i })
    .filter({ visible: true })
    .first()
    .click();
  await page.getByRole('button', { name: 'Enroll now: First on the scene' }).click();
  await page.getByRole('button', { name: 'Yes, Enroll' }).click();
  const joined = page.getByRole('button', { name: 'Enrolled: First on the scene' });
  await expect(joined).toBeVisible();
  await app.goBack();
  await expect(joined).toHaveCount(0);
  await page.goForward();
  await expect(joined).toBeVisible();
});

test('a survey is asked for only once, however long the server takes to count the answer', async ({
  app,
  backEnd,
  page,
}) => {
  await backEnd.rule({
    path: '/svc/skill-learning/api/journeys/802/learningItems',
    status: 200,
    body: {
      journeyId: 802,
      journeyName: 'Licensed to climb',
      journeyType: 1,
      enrollmentType: 1,
      completedPercentage: 100,
      journeyMetaData: '{"isPublished":true,"surveyId":9}',
      journeyUserMeta: '{"webhookResponse":""}',
      userSurveyUrl: `${backEnd.origin}/web/journey-surveys/101/802`,
    },
  });
  await app.enter();
  await app.openLink(`${backEnd.origin}/journey/802`);
  const survey = page.getByRole('button', { name: 'Take Survey' });
  await survey.click();
  const form = await app.webPage();
  await form.getByRole('textbox').fill('Good');
  await form.getByRole('button', { name: 'Submit' }).click();
  await expect(survey).toBeHidden();
  await expect(page.getByText('100% Completed')).toBeVisible();
});

test('a link to a journey that is gone says so and leads home', async ({ app, backEnd, page }) => {
  await app.enter();
  await app.openLink(`${backEnd.origin}/journey/99999`);
  await expect(page.getByText('isn’t available to you')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  await page.waitForURL(/HomeTabTrigger/);
});

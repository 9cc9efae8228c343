import type { Page } from '@playwright/test';
import { type App, expect, test } from './fixtures';

// Without animations, the next question is there at once. Clicks would miss one that still moves.
test.use({ contextOptions: { reducedMotion: 'reduce' } });

const SERVICE = '/svc/quiz-revamp/quiz-learners';

/** Opens a quiz of the module "Ready for the weather?". */
async function openQuiz(app: App, page: Page, activityId: number) {
  await expect(page).toHaveURL(/HomeTabTrigger/);
  await app.follow('MODULE_REMINDER', { entityId: 1308 });
  await page.getByTestId(`activity-${activityId}`).click();
}

const option = (page: Page, question: number, number: number) =>
  page.getByTestId(`themed-quiz-option-${number}`).nth(question - 1);

test('a timed quiz outlives a reload and a lost connection, and is submitted only once when time is up', async ({
  app,
  page,
  context,
  backEnd,
}) => {
  const next = page.getByTestId('themed-quiz-next');
  const answers = async () => {
    const sent = await backEnd.received(`${SERVICE}/before-the-storm`);
    return sent.map(({ body }) => [body.questionId, body.chosenAnswerIds]);
  };
  const submissions = async () => (await backEnd.received(`${SERVICE}/before-the-storm/submit-all`)).length;

  await app.enter('kofi');
  await openQuiz(app, page, 130805);
  await page.getByTestId('themed-quiz-start').click();
  await option(page, 1, 2).click();
  await next.click();
  await expect(page.getByText('2/3')).toBeVisible();
  await page.reload();

  await openQuiz(app, page, 130805);
  await expect(option(page, 1, 2)).toBeChecked();
  await next.click();
  await page.clock.install();
  await context.setOffline(true);
  await option(page, 2, 1).click();
  await next.click();
  await expect(page.getByText('Please connect to the internet and try again.')).toBeVisible();
  await expect(page.getByText('2/3')).toBeVisible();

  await page.clock.fastForward('03:00');
  await expect(page.getByText('Time’s up')).toBeVisible();
  await expect(option(page, 2, 3)).toBeDisabled();
  expect(await submissions()).toBe(0);
  await context.setOffline(false);
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByTestId('themed-quiz-score')).toHaveText('33%');
  expect(await answers()).toEqual([
    ['question-1-1', [2]],
    ['question-1-2', [1]],
  ]);
  expect(await submissions()).toBe(1);
});

test('a quiz that explains each answer ends with its result and completes the activity', async ({
  app,
  page,
}) => {
  const next = page.getByTestId('themed-quiz-next');
  await app.enter('kofi');
  await openQuiz(app, page, 130803);
  await page.getByTestId('themed-quiz-start').click();
  for (const question of [1, 2, 3]) {
    await option(page, question, 1).click();
    await next.click();
    await expect(next).toHaveText('See explanation');
    await next.click();
    await expect(page.getByTestId('quiz-explanation')).toBeVisible();
    await next.click();
  }
  await expect(page.getByTestId('themed-quiz-score')).toHaveText('33%');
  await page.keyboard.press('Escape');
  await expect(page.getByTestId('activity-130803')).toContainText('Completed');
});

import type { Page } from '@playwright/test';
import { type App, expect, test } from './fixtures';

// The next question is there at once, where a click would otherwise chase it.
test.use({ contextOptions: { reducedMotion: 'reduce' } });

/** "Do you know your turbine?" */
async function openQuizzes(app: App, page: Page) {
  await expect(page).toHaveURL(/HomeTabTrigger/);
  const module = { eventType: 43, entityId: 1305, eventData: {} };
  await app.push({ data: { my_custom_data: JSON.stringify(module) } }, 'opened');
}

const option = (page: Page, question: number, number: number) =>
  page.getByTestId(`quiz-option-${number}`).nth(question - 1);
const goOn = (page: Page, question: number) => page.getByTestId('quiz-go-on').nth(question - 1);

test('a timed quiz outlives a reload and a lost connection, and is handed in once', async ({
  app,
  page,
  context,
  backEnd,
}) => {
  const answers = async (what: 'save' | 'submit') => {
    const sent = await backEnd.received(`/main/api/quiz/${what}QuizResponsesForParticipant`);
    return sent.map(({ body }) =>
      body.questionAnswers.map((one: any) => JSON.parse(one.participantAnswerData).answers),
    );
  };
  await app.open();
  await app.signIn('kofi');
  await openQuizzes(app, page);
  await page.getByTestId('activity-130502').click();
  await page.getByTestId('quiz-start').click();
  await option(page, 1, 1).click();
  await goOn(page, 1).click();
  await expect(page.getByTestId('quiz-option-3').nth(1)).toBeInViewport();
  await option(page, 2, 3).click();
  await page.reload();
  await expect.poll(() => answers('save')).toEqual([[[1], [3], [], [], []]]);

  await openQuizzes(app, page);
  await page.getByTestId('activity-130502').click();
  await expect(option(page, 2, 3)).toBeChecked();
  await option(page, 2, 2).click();
  await page.clock.install();
  await context.setOffline(true);
  await page.clock.fastForward('03:00');
  await expect(page.getByTestId('quiz-score')).toHaveText('11%');
  expect(await answers('submit')).toEqual([]);

  await context.setOffline(false);
  await page.clock.fastForward('01:00');
  await expect.poll(() => answers('submit')).toEqual([[[1], [2], [], [], []]]);
});

test('a quiz that explains each answer ends with its result', async ({ app, page }) => {
  await app.open();
  await app.signIn('kofi');
  await openQuizzes(app, page);
  const row = page.getByTestId('activity-130503');
  await row.click();
  await page.getByTestId('quiz-start').click();
  for (const question of [1, 2, 3, 4, 5]) {
    await option(page, question, 1).click();
    await goOn(page, question).click();
    await expect(goOn(page, question)).toHaveText(question < 5 ? 'Next' : 'Show result');
    await goOn(page, question).click();
  }
  await expect(page.getByTestId('quiz-score')).toHaveText('44%');
  await page.getByTestId('activity-back').last().click();
  await expect(row).toContainText('Completed');
});

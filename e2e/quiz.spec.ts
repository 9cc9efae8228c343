import type { Page } from '@playwright/test';
import { type App, expect, test } from './fixtures';

/** Opens a quiz of the module "Do you know your turbine?". */
async function openQuiz(app: App, page: Page, activityId: number) {
  await expect(page).toHaveURL(/HomeTabTrigger/);
  await app.follow('MODULE_REMINDER', { entityId: 1305 });
  await page.getByTestId(`activity-${activityId}`).click();
}

const onCard = (page: Page, question: number, testID: string) => page.getByTestId(testID).nth(question - 1);

/**
 * Presses a control once its card is in front and the control is enabled. Not by a mouse click: Playwright
 * would scroll to follow the card, which is still moving.
 */
async function press(page: Page, question: number, testID: string) {
  const control = onCard(page, question, testID);
  const isReady = page.locator(':not([inert] *):not([aria-disabled=true])');
  await expect(control.and(isReady)).toBeAttached();
  await control.dispatchEvent('click');
}

test('a timed quiz outlives a reload and a lost connection, and is submitted only once', async ({
  app,
  page,
  context,
  backEnd,
}) => {
  test.slow();
  const answers = async (what: 'save' | 'submit') => {
    const sent = await backEnd.received(`/main/api/quiz/${what}QuizResponsesForParticipant`);
    return sent.map(({ body }) =>
      body.questionAnswers.map((one: any) => JSON.parse(one.participantAnswerData).answers),
    );
  };
  await app.enter('kofi');
  await openQuiz(app, page, 130502);
  await page.getByTestId('quiz-start').click();
  await press(page, 1, 'quiz-option-1');
  await press(page, 1, 'quiz-go-on');
  await press(page, 2, 'quiz-option-3');
  await page.reload();
  await expect.poll(() => answers('save')).toEqual([[[1], [3], [], [], []]]);

  await openQuiz(app, page, 130502);
  await expect(onCard(page, 2, 'quiz-option-3')).toBeChecked();
  await press(page, 2, 'quiz-option-2');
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
  await app.enter('kofi');
  await openQuiz(app, page, 130503);
  await page.getByTestId('quiz-start').click();
  for (const question of [1, 2, 3, 4, 5]) {
    await press(page, question, 'quiz-option-1');
    await press(page, question, 'quiz-go-on');
    const next = question < 5 ? 'Next' : 'Show result';
    await expect(onCard(page, question, 'quiz-go-on')).toHaveText(next);
    await press(page, question, 'quiz-go-on');
  }
  await expect(page.getByTestId('quiz-score')).toHaveText('44%');
  await page.getByTestId('activity-back').last().click();
  await expect(page.getByTestId('activity-130503')).toContainText('Completed');
});

test('two quick turns of the wheel skip no question of a quiz that explains each answer', async ({
  app,
  page,
}) => {
  await app.enter('kofi');
  await openQuiz(app, page, 130503);
  await page.getByTestId('quiz-start').click();
  await press(page, 1, 'quiz-option-1');
  await press(page, 1, 'quiz-go-on');
  await expect(onCard(page, 1, 'quiz-go-on')).toHaveText('Next');
  await page.mouse.move(200, 400);
  await page.mouse.wheel(0, 200);
  // Longer than a swipe on a trackpad takes to fade out, shorter than the move to the next card.
  await page.waitForTimeout(170);
  await page.mouse.wheel(0, 200);
  await press(page, 2, 'quiz-option-1');
});

test('a proctored quiz doesn’t begin without a camera', async ({ app, page, backEnd }) => {
  await app.enter('kofi');
  await openQuiz(app, page, 130506);
  await page.getByTestId('quiz-proctored-next').click();
  await page.getByTestId('quiz-start').click();
  await expect(page.getByText('We couldn’t find a camera on this device.')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByTestId('quiz-start')).toBeEnabled();
  expect(await backEnd.received('/main/api/quiz/startParticipantQuiz/*')).toEqual([]);
});

test('a notice doesn’t cover the quiz’s button', async ({ app, page, context }) => {
  await app.enter('kofi');
  await openQuiz(app, page, 130503);
  await page.getByTestId('quiz-start').click();
  const goOn = onCard(page, 1, 'quiz-go-on');
  await goOn.waitFor();
  await context.setOffline(true);
  const notice = page.getByTestId('snackbar').filter({ hasText: 'offline' });
  await notice.waitFor();
  const foot = async () => {
    const [above, below] = await Promise.all([notice.boundingBox(), goOn.boundingBox()]);
    return below!.y - (above!.y + above!.height);
  };
  await expect.poll(foot).toBeGreaterThan(0);
});

/** Goes past all questions, and submits the quiz. */
async function handIn(page: Page) {
  for (const question of [1, 2, 3, 4, 5]) await press(page, question, 'quiz-go-on');
  await page.getByTestId('quiz-submit-yes').click();
  await expect(page.getByTestId('quiz-score')).toBeVisible();
}

const SUBMISSION = '**/api/quiz/submitQuizResponsesForParticipant?*';

test('a quiz submitted offline stays submitted, and reaches the server before the next attempt', async ({
  app,
  page,
  context,
  backEnd,
}) => {
  test.slow();
  await app.enter('kofi');
  await openQuiz(app, page, 130501);
  await page.getByTestId('quiz-start').click();
  await press(page, 1, 'quiz-option-1');
  await context.setOffline(true);
  await handIn(page);
  const score = (await page.getByTestId('quiz-score').textContent())!;

  await page.route(SUBMISSION, (route) => route.fulfill({ status: 502 }));
  await context.setOffline(false);
  await page.getByTestId('activity-back').last().click();
  await page.getByTestId('activity-130501').click();
  await expect(page.getByTestId('quiz-score')).toHaveText(score);
  const again = async () => {
    await page.getByTestId('quiz-again').click();
    await page.getByRole('button', { name: 'Proceed' }).click();
  };
  await again();
  await expect(page.getByText('Your new attempt couldn’t be started')).toBeVisible();

  await page.unroute(SUBMISSION);
  await again();
  await page.getByTestId('quiz-start').click();
  await press(page, 1, 'quiz-option-2');
  await handIn(page);
  const sent = await backEnd.received('/main/api/quiz/submitQuizResponsesForParticipant');
  const first = sent.map(({ body }) => JSON.parse(body.questionAnswers[0].participantAnswerData).answers);
  expect([first, sent.map(({ status }) => status)]).toEqual([
    [[1], [2]],
    [200, 200],
  ]);
});

test('a quiz is reported as completed only after its answers, even if just these got lost at first', async ({
  app,
  page,
  backEnd,
}) => {
  await app.enter('kofi');
  await openQuiz(app, page, 130501);
  await page.getByTestId('quiz-start').click();
  await press(page, 1, 'quiz-option-1');
  await page.route(SUBMISSION, (route) => route.abort(), { times: 1 });
  await handIn(page);
  const arrived = async () => {
    const sent = await backEnd.received('/main/api/*');
    return sent.flatMap(({ path, headers }) => {
      if (path.includes('submitQuiz')) return ['answers'];
      return path.includes('updateAnalytics') && headers.authtoken === btoa('true') ? ['completed'] : [];
    });
  };
  await expect.poll(arrived).toEqual(['answers', 'completed']);
});

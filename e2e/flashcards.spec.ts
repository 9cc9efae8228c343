import { expect, test } from './fixtures';

const DECK = 132001;

test('a deck of cards stays at a question until it is answered, and is completed with the last card', async ({
  app,
  page,
  backEnd,
}) => {
  test.slow();
  // Only on the current card: those before and after it are in the page, too.
  const onCard = (id: string) => page.locator(`[data-testid="${id}"]:not([inert] *)`);
  const turn = async () => {
    await page.mouse.move(200, 400);
    await page.mouse.wheel(0, 200);
    await page.waitForTimeout(800);
  };
  const answer = async (...choices: string[]) => {
    for (const choice of choices) await onCard(`flashcard-${choice}`).click();
    await onCard('flashcard-submit').click();
    await expect(onCard('flashcard-submit')).toHaveCount(0);
    // The result closes by itself.
    await expect(page.getByRole('alert')).toHaveCount(0);
  };
  // Otherwise, the pictures on the cards never stop moving.
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await app.enter('kofi');
  await app.follow('MODULE_ASSIGNED', { eventData: { moduleId: 1320 } });
  await page.getByRole('button', { name: 'Learn now' }).click();
  await page.getByTestId(`activity-${DECK}`).click();
  await page.getByTestId('activity-info-done').click();
  await expect(page.getByTestId('carousel-thumb')).toBeInViewport();
  await expect(page.getByText('Before you climb')).toBeVisible();
  await page.waitForTimeout(1000);

  for (let card = 1; card <= 3; card++) await turn();
  await turn();
  await answer('option-B');
  await page.getByRole('button', { name: 'Close' }).last().press('Enter');
  await expect(page.getByTestId('modal-backdrop')).toHaveCount(0);
  // On a busy computer, the first press may come before the deck has the focus again. Further presses never
  // skip a question.
  await expect(async () => {
    await page.keyboard.press('PageDown');
    await expect(onCard('flashcard-option-C')).toBeEnabled({ timeout: 2000 });
  }).toPass();
  await page.waitForTimeout(800);
  await answer('option-A', 'option-C');
  await turn();
  await turn();
  await answer('source-1', 'destination-A', 'source-2', 'destination-B', 'source-3', 'destination-C');
  await turn();
  await expect(page.getByTestId('flashcard-score')).toBeVisible();
  await page.getByTestId('activity-next').click();
  await page.getByTestId('early-completion-continue').click();
  const saves = async () => {
    const received = await backEnd.received('/main/api/activity/updateAnalytics');
    return received.map(({ headers }) => Buffer.from(String(headers.authtoken), 'base64').toString());
  };
  await expect.poll(saves).toContain('true');
});

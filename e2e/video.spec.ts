import { expect, test } from './fixtures';

const FILM = 131902;

test('a video stops for its questions, outlives a reload and completes its activity', async ({
  app,
  page,
  backEnd,
}) => {
  test.slow();
  const openFilm = async () => {
    await app.follow('MODULE_ASSIGNED', { eventData: { moduleId: 1319 } });
    await page.getByRole('button', { name: 'Learn now' }).click();
    await page.getByTestId(`activity-${FILM}`).click();
  };
  const answer = async (...options: string[]) => {
    for (const option of options) {
      await page.getByText(option).click();
      await page.getByTestId('quiz-go-on').click();
      if (option !== options.at(-1)) await page.getByTestId('video-retake').click();
    }
  };
  await app.enter('kofi');
  await openFilm();
  await page.getByTestId('activity-info-done').click();
  await answer('Yes, quickly', 'No, never');
  await expect(page.getByTestId('video-answer-right')).toBeHidden();
  await expect(page.getByTestId('video-area')).toBeFocused();
  await expect
    .poll(() => page.locator('video').evaluate((film) => (film as HTMLVideoElement).currentTime))
    .toBeGreaterThan(8);

  await page.reload();
  await expect(page).toHaveURL(/HomeTabTrigger/);
  await openFilm();
  await answer('The control room');
  await expect(page.getByTestId('activity-next')).toBeEnabled({ timeout: 30_000 });
  await page.getByTestId('activity-next').click();
  const saves = async () => {
    const received = await backEnd.received('/main/api/activity/updateAnalytics');
    return received.map(({ headers }) => Buffer.from(String(headers.authtoken), 'base64').toString());
  };
  await expect.poll(saves).toContain('true');
});

test('a video plays that its server shows only to whoever has its cookie', async ({ app, page }) => {
  await app.enter('kofi');
  await app.follow('MODULE_ASSIGNED', { eventData: { moduleId: 1319 } });
  await page.getByRole('button', { name: 'Learn now' }).click();
  await page.getByTestId('activity-131901').click();
  await expect
    .poll(() => page.locator('video').evaluate((film) => (film as HTMLVideoElement).currentTime))
    .toBeGreaterThan(1);
});

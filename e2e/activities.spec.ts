import { expect, test } from './fixtures';

test('packaged content that runs in a browser completes its activity in the app', async ({ app, page }) => {
  await app.enter('kofi');
  await app.follow('MODULE_ASSIGNED', { eventData: { moduleId: 1306 } });
  await page.getByRole('button', { name: 'Learn now' }).click();
  const row = page.getByTestId('activity-130605');
  await row.click();
  await page.getByTestId('activity-info-done').click();

  const opened = page.waitForEvent('popup');
  await page.getByTestId('activity-launch').click();
  const content = await opened;
  for (const answer of ['A hazard', 'All fine', 'A hazard', 'Done']) {
    await content.getByRole('button', { name: answer }).click();
  }
  await expect(row).toContainText('Completed');
});

test('what a packaged course plays pauses beneath another screen, and goes on at the return', async ({
  app,
  page,
}) => {
  await app.enter('kofi');
  await app.follow('MODULE_ASSIGNED', { eventData: { moduleId: 1306 } });
  await page.getByRole('button', { name: 'Learn now' }).click();
  await page.getByTestId('activity-130604').click();
  await page.getByTestId('activity-info-done').click();
  await page.frameLocator('iframe[title]').getByRole('button', { name: 'Next step' }).click();

  const course = page.frames().find((frame) => frame.url().includes('/web/packages/'))!;
  await course.evaluate(async () => {
    const inner = document.body.appendChild(document.createElement('iframe')).contentDocument!;
    for (const [id, { body }] of Object.entries({ page: document, later: document, frame: inner })) {
      const sound = Object.assign(body.appendChild(document.createElement('audio')), { id, loop: true });
      sound.src = new URL('/assets/media/melody.mp3', window.location.href).href;
      if (id !== 'later') await sound.play();
    }
  });
  const playing = () =>
    course.evaluate(() =>
      [document, document.querySelector('iframe')!.contentDocument!]
        .flatMap((one) => [...one.querySelectorAll('audio')])
        .filter(({ paused }) => !paused)
        .map(({ id }) => id),
    );
  expect(await playing()).toEqual(['page', 'frame']);

  await app.follow('MODULE_ASSIGNED', { eventData: { moduleId: 1319 } });
  await expect.poll(playing).toEqual([]);
  await course.evaluate(() => document.querySelector<HTMLAudioElement>('#later')!.play());
  await expect.poll(playing).toEqual([]);
  await page.goBack();
  await expect.poll(playing).toEqual(['page', 'later', 'frame']);
});

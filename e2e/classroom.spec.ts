import { rmSync } from 'node:fs';
import { filmCode } from './filmCode';
import { App, expect, test } from './fixtures';

const MODULE = 1316;
const BATCH = 131601;
const SESSION = 9101;

test.use({
  launchOptions: [
    async ({ launchOptions }, use) => {
      const film = await filmCode(JSON.stringify({ moduleId: MODULE, batchId: BATCH, sessionId: SESSION }));
      const devices = ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'];
      await use({ ...launchOptions, args: [...devices, `--use-file-for-fake-video-capture=${film}`] });
      rmSync(film);
    },
    { scope: 'worker' },
  ],
});

test('a learner picks a batch and is marked present at the door; the trainer proves and completes it', async ({
  app,
  browser,
  page,
}) => {
  await app.enter();
  await app.push({ data: { eventType: '15', eventData: JSON.stringify({ moduleId: MODULE }) } }, 'opened');
  await page.getByRole('button', { name: 'Enroll now' }).click();
  await page.getByTestId('batch-search').fill('today');
  await page.getByTestId('batch-search').press('Enter');
  const batch = page.getByTestId(`batch-${BATCH}`);
  await batch.getByRole('button', { name: 'Enroll now' }).click();
  await batch.getByRole('button', { name: 'Learn now' }).click();
  await page.getByTestId(`scan-session-${SESSION}`).click();
  await expect(page.getByText('Your attendance is marked')).toBeVisible();
  await page.getByRole('button', { name: 'Close' }).last().click();
  await expect(page.getByText('Present', { exact: true })).toBeVisible();

  const trainer = await (await browser.newContext()).newPage();
  const trainersApp = new App(trainer);
  await trainersApp.enter('sofia');
  await trainer.getByRole('button', { name: 'Menu' }).click();
  await trainer.getByTestId('drawer-classroomCompletion').click();
  await trainer.getByTestId(`complete-${BATCH}`).click();
  await expect(trainer.getByRole('button', { name: 'Present: 5' })).toBeVisible();
  const complete = trainer.getByRole('button', { name: 'Mark as complete' });
  await expect(complete).toBeDisabled();
  const reason = trainer.getByText('Please add a photo of the class first.');
  await expect(reason).toBeVisible();
  await trainer.getByRole('button', { name: 'Add photo' }).click();
  const chooser = trainer.waitForEvent('filechooser');
  await trainer.getByText('Gallery').click();
  await (await chooser).setFiles('backend/data/media/turbines.jpg');
  await expect(reason).toBeHidden();
  await complete.click();
  await expect(trainer.getByText('Marked as complete')).toBeVisible();
  await expect(trainer.getByTestId(`complete-${BATCH}`)).toBeHidden();
});

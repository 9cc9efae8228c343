import { randomBytes } from 'node:crypto';
import { rmSync } from 'node:fs';
import { filmCode } from './filmCode';
import { type App, expect, test } from './fixtures';

const CODE = 'https://korval.test/nordwind';

test.use({
  launchOptions: [
    async ({ launchOptions }, use) => {
      const devices = ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'];
      const film = await filmCode(CODE);
      await use({ ...launchOptions, args: [...devices, `--use-file-for-fake-video-capture=${film}`] });
      rmSync(film);
    },
    { scope: 'worker' },
  ],
});

/** Signs in and opens the gallery, which shows the controls by themselves. */
async function openControls(app: App) {
  await app.enter();
  await app.open({}, 'korval://gallery');
}

test('a file is uploaded in pieces, and from its start again after a cancel', async ({
  app,
  backEnd,
  page,
}) => {
  await openControls(app);
  const bytes = randomBytes(2.5 * 1024 * 1024);
  const sheet = page.getByTestId('appModal').filter({ hasText: 'Upload file' });
  const pick = async () => {
    await page.getByText('Pick and upload').click();
    const chooser = page.waitForEvent('filechooser');
    await page.getByRole('button', { name: 'Show all' }).click();
    await (await chooser).setFiles({ name: 'Wind report.pdf', mimeType: 'application/pdf', buffer: bytes });
    await sheet.getByRole('button', { name: 'Upload' }).click();
  };
  await backEnd.hold('/svc/file-upload/api/fileUpload/Upload', { times: 1 });
  await pick();
  await expect(sheet.getByText('1 MB / 2.5 MB')).toBeVisible();
  await sheet.getByRole('button', { name: 'Cancel' }).click();
  await expect(sheet).toBeHidden();

  const completed = page.waitForResponse(/completeUpload/);
  await pick();
  const reply = await completed;
  // Look for the notice first: it soon goes.
  await expect(page.getByText('Uploaded: Wind_report.pdf')).toBeVisible();
  const { url, fileName } = await reply.json();
  expect(fileName).toBe('Wind_report.pdf');
  expect(Buffer.compare(await (await page.request.get(url)).body(), bytes)).toBe(0);
});

test('the camera reads a code, and the microphone records', async ({ app, page }) => {
  await app.open({}, 'korval://gallery');
  await page.getByText('Scan a code').click();
  await expect(page.getByText(CODE)).toBeVisible();

  await page.getByText('Record a sound').click();
  await page.getByRole('button', { name: 'Start', exact: true }).click();
  await expect(page.getByRole('timer').filter({ hasText: /00:(?!00)/ })).toBeVisible();
  await page.getByRole('button', { name: 'Done' }).click();
  await expect(page.getByText(/record_audio: AudioFile_.*\.aac/)).toBeVisible();
});

test('a document that fails to load can be requested again', async ({ app, backEnd, page }) => {
  await backEnd.fail('/main/api/buzz/getBuzzPostAttachmentPages/7001', { times: 1 });
  await openControls(app);
  const document = page.getByTestId('sample-document');
  await document.getByRole('button', { name: 'Try again' }).click();
  await expect(document.getByText('1 of')).toBeVisible();
});

test.describe('on a computer', () => {
  test.use({ hasTouch: false });

  test('a PDF is as wide as its screen, and a drag below it leads to the next file', async ({
    app,
    baseURL,
    page,
  }) => {
    await app.enter();
    const uri = `${baseURL}/assets/documents/7001/site-inspection.pdf`;
    const attachments = [1, 2].map((attachmentId) => ({ attachmentId, fileExtension: 'pdf', uri }));
    await page.evaluate(
      (attachmentDetails) => window.korvalScreens!.open('ATTACHMENT_VIEW', { attachmentDetails }),
      { attachments },
    );
    const document = page.locator('iframe:not([inert] *)');
    await expect(page.getByLabel('1 / 2')).toBeVisible();
    await expect.poll(async () => (await document.boundingBox())?.width).toBe(390);
    const { y, height } = (await page.getByLabel('1 / 2').boundingBox())!;
    await page.mouse.move(320, y + height / 2);
    await page.mouse.down();
    await page.mouse.move(60, y + height / 2, { steps: 5 });
    await page.mouse.up();
    await expect(page.getByLabel('2 / 2')).toBeVisible();
  });
});

test('a voice comment stops recording while its author edits another comment, and waits', async ({
  app,
  page,
}) => {
  await app.enter('kofi');
  await page.getByTestId('main-tab-BuzzTabTrigger').click();
  await page.getByText('Copy the link to this post').click();
  await page.getByText('We brought both boats home').click();
  const comment = page.getByText('And for the soup.');
  await expect(comment).toBeVisible();
  await page.getByTestId('comment-record').click();
  const timer = page.getByRole('timer', { includeHidden: true });
  await expect(timer).toHaveText(/^00:[0-2]/);

  await comment.hover();
  await page.mouse.down();
  await page.getByText('Edit', { exact: true }).waitFor();
  await page.mouse.up();
  await page.getByText('Edit', { exact: true }).click();
  await expect(timer).toBeHidden();
  const stoppedAt = (await timer.textContent()) ?? '';
  await page.waitForTimeout(2500);
  await page.getByTestId('comment-cancel').click();
  await expect(timer).toHaveText(stoppedAt);
});

test('the notice of a failed upload leaves the button for another try in view', async ({
  app,
  backEnd,
  page,
}) => {
  await openControls(app);
  await page.getByText('Pick and upload').click();
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Show all' }).click();
  await (await chooser).setFiles('assets/icon.png');
  await backEnd.fail('/svc/file-upload/api/fileUpload/Upload', { times: 1 });
  const upload = page.getByTestId('appModal').getByRole('button', { name: 'Upload' });
  await upload.click();
  const notice = page.getByTestId('snackbar').filter({ hasText: 'couldn’t be uploaded' });
  await expect(notice).toBeVisible();
  await expect(async () => {
    const [above, below] = await Promise.all([notice.boundingBox(), upload.boundingBox()]);
    expect(above!.y + above!.height).toBeLessThan(below!.y);
  }).toPass({ timeout: 3000 });
});

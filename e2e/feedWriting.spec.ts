import type { Page } from '@playwright/test';
import { type App, expect, test } from './fixtures';

const PICTURE = 'backend/data/media/turbines.jpg';

async function openFeed(app: App, page: Page) {
  await app.enter();
  await page.getByRole('tab', { name: 'Buzz' }).click();
  // Close the hint that explains the copy icon of the first post.
  await page.getByText('Copy the link to this post').click();
}

test('a post is kept as a draft and goes out later, with its picture', async ({ app, page }) => {
  await openFeed(app, page);
  await page.getByRole('button', { name: 'New post' }).click();
  await page.getByTestId('post-text').fill('A crack in blade two.');
  await page.getByTestId('post-add-files').click();
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Show all' }).click();
  await (await chooser).setFiles(PICTURE);
  await page.getByRole('button', { name: 'Upload' }).click();
  await expect(page.getByRole('button', { name: 'Delete' })).toBeVisible();
  await page.getByTestId('header-close').click();
  await page.getByRole('button', { name: 'Save draft' }).click();

  await page.getByText('A crack in blade two.').click();
  await expect(page.getByText('turbines.jpg')).toBeVisible();
  await page.getByTestId('post-share-type').click();
  await page.getByRole('radio', { name: 'Teams' }).click();
  await page.getByTestId('post-target').click();
  await page.getByRole('radio', { name: 'Offshore crew North' }).click();
  await page.getByTestId('post-publish').click();
  await page.getByRole('button', { name: 'Proceed' }).click();
  const post = page.getByTestId(/^buzz-post-/).filter({ hasText: 'A crack in blade two.' });
  await expect(post.getByTestId('buzz-share-tag')).toHaveText('Offshore crew North');
});

test('a notification’s screen can be used during an upload, which can be tried again afterwards', async ({
  app,
  backEnd,
  page,
}) => {
  await openFeed(app, page);
  await page.getByRole('button', { name: 'New post' }).click();
  await page.getByTestId('post-add-files').click();
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Show all' }).click();
  await (await chooser).setFiles(PICTURE);
  const { arrival, release } = await backEnd.hold('/svc/file-upload/api/fileUpload/Upload');
  const upload = page.getByTestId('appModal').getByRole('button', { name: 'Upload' });
  await upload.click();
  await arrival();
  await app.follow('FACE_CAPTURE_REVIEWED', {});
  await expect(page).toHaveURL(/MyProfile/i);

  await backEnd.fail('/svc/file-upload/api/fileUpload/completeUpload', { times: 1 });
  await release();
  const notice = page.getByTestId('snackbar').filter({ hasText: 'couldn’t be uploaded' });
  await expect(notice).toBeVisible();
  await page.getByTestId('header-back').click();
  await upload.click();
  await expect(page.getByTestId('appModal')).toHaveCount(0);
  await expect(page.getByText('turbines.jpg')).toBeVisible();
});

test('a post that goes out late closes its own screen, and not the one that was opened over it', async ({
  app,
  backEnd,
  page,
}) => {
  await openFeed(app, page);
  await page.getByRole('button', { name: 'New post' }).click();
  await page.getByTestId('post-text').fill('Both boats are back.');
  await page.getByTestId('post-share-type').click();
  await page.getByRole('radio', { name: 'Teams' }).click();
  await page.getByTestId('post-target').click();
  await page.getByRole('radio', { name: 'Offshore crew North' }).click();
  await page.getByTestId('post-publish').click();
  const { arrival, release } = await backEnd.hold('/main/api/buzz/saveBuzzPost');
  const published = page.waitForResponse(/saveBuzzPost/);
  await page.getByRole('button', { name: 'Proceed' }).click();
  await arrival();
  await page.evaluate(() => window.korvalScreens!.open('LEADERBOARD_RULE_BOOK'));
  await expect(page).toHaveURL(/RuleBook/i);
  await release();
  await published;
  await expect(page.getByTestId('post-text')).toHaveCount(0);
  await expect(page).toHaveURL(/RuleBook/i);
  await page.goBack();
  await expect(page.getByText('Both boats are back.')).toBeVisible();
});

test('a long comment waits out a lost connection together with its picture', async ({
  app,
  backEnd,
  page,
}) => {
  await openFeed(app, page);
  await page.getByTestId('buzz-post-502').getByText('New: blade repair').click();
  // The app sends this text percent-encoded in a header, where it takes 27,000 characters.
  const text = 'あ'.repeat(3000);
  await page.getByTestId('comment-text').fill(text);
  await page.getByTestId('comment-attach').click();
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Files' }).click();
  await (await chooser).setFiles(PICTURE);
  await backEnd.fail('/main/api/buzz/uploadComents', { times: 1 });
  await page.getByTestId('comment-send').click();
  await expect(page.getByText('The file couldn’t be uploaded.')).toBeVisible();
  await expect(page.getByTestId('comment-text')).toHaveValue(text);
  await page.getByTestId('comment-send').click();
  await expect(page.getByTestId('comment-text')).toHaveValue('');
  await expect(page.getByText(text)).toBeVisible();
});

test('a notification’s screen can be used while a changed comment is being saved', async ({
  app,
  backEnd,
  page,
}) => {
  await openFeed(app, page);
  await page.getByTestId('buzz-post-502').getByText('New: blade repair').click();
  await page.getByTestId('comment-text').fill('See you there.');
  await page.getByTestId('comment-send').click();
  const edit = page.getByText('Edit', { exact: true });
  await expect(page.getByTestId('comment-text')).toHaveValue('');
  await page.getByText('See you there.').hover();
  await page.mouse.down();
  await edit.waitFor();
  await page.mouse.up();
  await edit.click();
  await page.getByTestId('comment-text').first().fill('See you there at nine.');
  const { arrival, release } = await backEnd.hold('/main/api/buzz/updateBuzzComment');
  await page.getByTestId('comment-update').click();
  await arrival();
  const notice = page.getByText('Saving your comment…');
  await expect(notice).toBeVisible();
  await app.follow('FACE_CAPTURE_REVIEWED', {});
  await expect(page).toHaveURL(/MyProfile/i);
  await page.getByTestId('header-back').last().click();
  await expect(notice).toBeVisible();
  await release();
  await expect(page.getByText('See you there at nine.')).toBeVisible();
});

test('a long post stays where it is while somebody types in its middle, also in older browsers', async ({
  app,
  page,
}) => {
  // Fakes an older browser, which does not make a field as high as its text.
  await page.addInitScript(() => {
    CSS.supports = () => false;
  });
  await openFeed(app, page);
  await page.getByRole('button', { name: 'New post' }).click();
  const field = page.getByTestId('post-text');
  await field.fill('One more line\n'.repeat(60));
  await field.press('x');
  for (let line = 0; line < 12; line++) await field.press('ArrowUp');
  const top = async () => (await field.boundingBox())?.y;
  const before = await top();
  expect(before).toBeLessThan(0);
  await field.press('x');
  expect(await top()).toBe(before);
});

test('fields are as high as their texts in older browsers, too', async ({ app, page }) => {
  await page.addInitScript(() => {
    CSS.supports = () => false;
  });
  await openFeed(app, page);
  await page.addStyleTag({ content: 'textarea { field-sizing: fixed !important }' });
  const height = async (id: string) => (await page.getByTestId(id).boundingBox())?.height;
  await page.getByTestId('buzz-post-502').getByText('New: blade repair').click();
  await expect(page.getByTestId('comment-text')).toBeVisible();
  expect(await height('comment-text')).toBeLessThan(40);
  await page.goBack();
  await page.getByRole('button', { name: 'New post' }).click();
  const field = page.getByTestId('post-text');
  await expect(field).toBeVisible();
  const before = await height('post-text');
  await field.fill('One more line\n'.repeat(60));
  expect(await height('post-text')).toBeGreaterThan(1000);
  await field.fill('');
  expect(await height('post-text')).toBe(before);
});

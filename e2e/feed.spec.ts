import type { Locator, Page } from '@playwright/test';
import { App, expect, test } from './fixtures';

const POSTS = '/main/api/buzz/getBuzzPosts';

const cards = (page: Page) => page.getByTestId(/^buzz-post-/);

async function openFeed(app: App, page: Page, userName = 'kofi') {
  await app.enter(userName);
  await page.getByTestId('main-tab-BuzzTabTrigger').click();
}

/** Closes the hint that explains the copy icon of the first post. */
const closeHint = (page: Page) => page.getByText('Copy the link to this post').click();

async function hold(comment: Locator) {
  await comment.hover();
  await comment.page().mouse.down();
  await expect(comment.page().getByText('Delete', { exact: true })).toBeVisible();
  await comment.page().mouse.up();
}

test('the feed goes on for as long as people scroll, and keeps only nearby posts in the page', async ({
  app,
  page,
  backEnd,
}) => {
  await backEnd.fail(POSTS, { times: 1 });
  await openFeed(app, page);
  await page.getByRole('button', { name: 'Try again' }).click();
  await closeHint(page);
  await cards(page).first().hover();
  await expect(async () => {
    await page.mouse.wheel(0, 3000);
    expect((await backEnd.received(POSTS)).length).toBeGreaterThan(8);
  }).toPass();
  expect(await cards(page).count()).toBeLessThan(20);
});

test('a tag shows the posts of its team alone, until it is cleared', async ({ app, page }) => {
  await openFeed(app, page);
  await closeHint(page);
  const tags = page.getByTestId('buzz-share-tag');
  // This post is further down, where the filter bar hides: the bar has to come back into view.
  await tags.filter({ hasText: 'Offshore crew North' }).first().click();
  await expect(page.getByText('Filtered by Offshore crew North')).toBeInViewport();
  await expect(tags.filter({ hasText: 'Nordwind' })).toHaveCount(0);
  await page.getByRole('button', { name: 'Clear filters' }).click();
  await expect(tags.filter({ hasText: 'Nordwind' }).first()).toBeVisible();
});

test('people answer a comment, change their own and delete it', async ({ app, page, backEnd }) => {
  await openFeed(app, page);
  await closeHint(page);
  await page.getByText('We brought both boats home').click();
  const text = page.getByTestId('comment-text').filter({ visible: true });

  await hold(page.getByText('And for the soup.'));
  await page.getByText('Edit', { exact: true }).click();
  await text.fill('And for the hot soup.');
  await page.getByTestId('comment-update').click();
  await expect(page.getByText('And for the hot soup.')).toBeVisible();

  await page.getByTestId('buzz-reply').last().click();
  await text.fill('Please share them!');
  await page.getByTestId('comment-send').click();
  await expect(page.getByTestId(/^buzz-comment-/).filter({ hasText: 'Please share them!' })).toBeVisible();

  await backEnd.fail('/main/api/buzz/deleteBuzzComment', { times: 1 });
  for (const outcome of ['couldn’t be deleted', 'Comment deleted']) {
    await hold(page.getByText('And for the hot soup.'));
    await page.getByText('Delete', { exact: true }).click();
    await page.getByRole('button', { name: 'Yes' }).click();
    await expect(page.getByText(outcome)).toBeVisible();
  }
  await expect(page.getByText('And for the hot soup.')).toHaveCount(0);
});

test('a comment is edited as another device has left it, and typed text stays when it is deleted there', async ({
  app,
  page,
}) => {
  const changeElsewhere = (change: (comments: any[]) => any[]) =>
    page.route('**/getBuzzPostComments/**', async (route) => {
      const reply = await (await route.fetch()).json();
      await route.fulfill({ json: { ...reply, buzzPostComments: change(reply.buzzPostComments) } });
    });
  const isEdited = ({ textComment }: any) => textComment === 'And for the soup.';
  await openFeed(app, page);
  await closeHint(page);
  await page.getByText('We brought both boats home').click();
  const text = page.getByTestId('comment-text').filter({ visible: true });
  await expect(page.getByText('And for the soup.')).toBeVisible();

  await changeElsewhere((comments) =>
    comments.map((one) => (isEdited(one) ? { ...one, textComment: 'And for the bread.' } : one)),
  );
  await hold(page.getByText('And for the soup.'));
  await page.getByText('Edit', { exact: true }).click();
  await expect(text).toHaveValue('And for the bread.');

  await text.fill('And for the warm bread.');
  await changeElsewhere((comments) => comments.filter((one) => !isEdited(one)));
  const reloaded = page.waitForResponse('**/getBuzzPostComments/**');
  await app.push({ data: { eventType: '2', eventData: '{"buzzPostId":501}' } }, 'opened');
  await reloaded;
  await expect(page.getByText('And for the bread.')).toHaveCount(0);
  await expect(text).toHaveValue('And for the warm bread.');
  await page.getByTestId('comment-cancel').click();
  await expect(text).toHaveValue('');
});

test('a notification about a new comment shows it in the post that is open already', async ({
  app,
  page,
  browser,
  server,
}) => {
  const follow = (reader: App) =>
    reader.push({ data: { eventType: '2', eventData: '{"buzzPostId":502}' } }, 'opened');
  const context = await browser.newContext({ baseURL: server.origin });
  const kofi = new App(await context.newPage());
  await Promise.all([app.enter('mila'), kofi.enter('kofi')]);
  await Promise.all([follow(app), follow(kofi)]);
  await page.getByTestId('comment-text').fill('I will');
  await kofi.page.getByTestId('comment-text').fill('Does it hold?');
  await kofi.page.getByTestId('comment-send').click();
  await expect(kofi.page.getByTestId('comment-text')).toHaveValue('');
  await follow(app);
  await expect(page.getByText('Does it hold?')).toBeVisible();
  await expect(page.getByTestId('comment-text')).toHaveValue('I will');
  await context.close();
});

test('who may not see a post is led to the feed', async ({ app, page }) => {
  await app.enter('timo');
  // The post was written for a team that Timo isn't in.
  await app.push({ data: { eventType: '2', eventData: JSON.stringify({ buzzPostId: 1004 }) } }, 'opened');
  await expect(page.getByText('You don’t have access to this post')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(cards(page).first()).toBeVisible();
});

test('the feed loads again when an opened post is no longer there', async ({ app, page, backEnd }) => {
  await openFeed(app, page);
  await closeHint(page);
  const loads = (await backEnd.received(POSTS)).length;
  await backEnd.fail('/main/api/buzz/getBuzzPostDetails/*', { status: 400, body: { errorCode: 1 } });
  await page.getByText('We brought both boats home').click();
  await page.getByRole('button', { name: 'OK' }).click();
  await page.getByTestId('main-tab-BuzzTabTrigger').click();
  await expect.poll(async () => (await backEnd.received(POSTS)).length).toBe(loads + 1);
});

test('a post is deleted only once, however long the server takes', async ({ app, page, backEnd }) => {
  const path = '/main/api/buzz/deleteBuzzPost/:id';
  await openFeed(app, page, 'jonas');
  await closeHint(page);
  const remove = cards(page).filter({ hasText: 'We brought both boats home' }).getByTestId('buzz-delete');
  const { release } = await backEnd.hold(path);
  await remove.click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await expect(remove).toBeDisabled();
  await release();
  await expect(page.getByText('Post deleted')).toBeVisible();
  expect(await backEnd.received(path)).toHaveLength(1);
});

test('the button for a new post stays in its place when the filters come late', async ({
  app,
  page,
  backEnd,
}) => {
  const filters = await backEnd.hold('/main/api/buzz/getApplicableFiltersForBuzz');
  await app.enter();
  await page.getByRole('tab', { name: 'Buzz' }).click();
  const add = page.getByTestId('buzz-add');
  await expect(add).toBeVisible();
  const place = await add.boundingBox();
  await filters.release();
  await expect(page.getByRole('button', { name: 'Filter', exact: true })).toBeVisible();
  expect(await add.boundingBox()).toEqual(place);
});

test('a comment shows its video', async ({ app, page, backEnd }) => {
  const comment = { commentId: 1, videoComment: `${backEnd.origin}/assets/media/turbine.mp4` };
  const path = '/main/api/buzz/getBuzzPostComments/*';
  await backEnd.rule({ path, status: 200, body: { buzzPostComments: [comment] } });
  await app.enter();
  await page.evaluate(() => window.korvalScreens!.open('BUZZ_VIEW', { buzzDetails: { buzzPostId: 1004 } }));
  await expect(page.locator('video')).toBeVisible();
});

import type { Browser, Page } from '@playwright/test';
import { App, expect, test } from './fixtures';

const LATE = 'Not yet, but I can see it, and it is a large one';
const CHAT = 'chat-conv_private_101_112';

/** A person in a browser of their own, in the conversation of Mila and Kofi. */
async function openChat(browser: Browser, baseURL: string, userName: string): Promise<Page> {
  const context = await browser.newContext({ baseURL, viewport: { width: 390, height: 844 } });
  const page = await context.newPage();
  const app = new App(page);
  await app.enter(userName);
  await page.getByTestId('main-tab-ChatTabTrigger').click();
  await page.getByTestId(CHAT).click();
  await expect(page.getByTestId('chat-text')).toBeVisible();
  return page;
}

const messages = (page: Page, text: string) => page.getByTestId('chat-messages').getByText(text);
const markOf = (page: Page, text: string) =>
  page
    .getByTestId(/^message-/)
    .filter({ hasText: text })
    .getByRole('img');

async function write(page: Page, text: string) {
  await page.getByTestId('chat-text').fill(text);
  await page.getByTestId('chat-send').click();
  await expect(page.getByTestId('chat-text')).toHaveValue('');
}

test('two people write to each other, also over a lost connection', async ({ browser, backEnd }) => {
  // Slow: two whole apps run at once.
  test.slow();
  const [mila, kofi] = await Promise.all([
    openChat(browser, backEnd.origin, 'mila'),
    openChat(browser, backEnd.origin, 'kofi'),
  ]);
  await expect(mila.getByText('Online')).toBeVisible();

  await write(mila, 'Is the boat there?');
  await expect(messages(kofi, 'Is the boat there?')).toBeVisible();
  await expect(markOf(mila, 'Is the boat there?')).toHaveAccessibleName('Read');

  await kofi.evaluate(() => window.korvalScreens!.open('LEADERBOARD_RULE_BOOK'));
  await write(mila, 'Hello?');
  await expect(markOf(mila, 'Hello?')).toHaveAccessibleName('Delivered');
  await kofi.goBack();
  await expect(markOf(mila, 'Hello?')).toHaveAccessibleName('Read');

  // Kofi is still typing when he loses his connection.
  const typing = mila.getByTestId('chat-typing');
  const keys = kofi.getByTestId('chat-text').pressSequentially(LATE, { delay: 100 });
  await expect(typing).toBeVisible();
  await kofi.context().setOffline(true);
  await keys;
  await expect(typing).toBeHidden();
  await expect(mila.getByText(/ ago$/)).toBeVisible();

  await kofi.getByTestId('chat-send').click();
  await expect(messages(kofi, LATE)).toBeVisible();
  await expect(markOf(kofi, LATE)).toHaveCount(0);
  await write(kofi, 'Never mind');
  await messages(kofi, 'Never mind').click({ button: 'right' });
  await kofi.getByTestId('message-delete').click();
  await kofi.getByRole('button', { name: 'Yes' }).click();
  await write(mila, 'Call me when it comes.');
  await expect(markOf(mila, 'Call me when it comes.')).toHaveAccessibleName('Sent');

  await kofi.context().setOffline(false);
  await expect(messages(mila, LATE)).toBeVisible({ timeout: 30_000 });
  await expect(messages(kofi, 'Call me when it comes.')).toBeVisible();
  await expect(markOf(mila, 'Call me when it comes.')).toHaveAccessibleName('Read');
  await expect(markOf(kofi, LATE)).toHaveAccessibleName('Read');
  await expect(mila.getByText('Online')).toBeVisible();
  await expect(typing).toBeHidden();
  for (const page of [mila, kofi]) await expect(messages(page, LATE)).toHaveCount(1);
  await expect(messages(mila, 'Never mind')).toHaveCount(0);
  const notices = await backEnd.received('/main/api/user/sendPushNotification');
  expect(notices.map(({ body }) => body.messageText)).not.toContain('Never mind');
  await Promise.all([mila, kofi].map((page) => page.context().close()));
});

test('the list of chats shows how a message begins that runs the other way', async ({ browser, baseURL }) => {
  const page = await openChat(browser, baseURL!, 'mila');
  await write(page, 'مرحبا،\nهل يمكنك أن تأتي غدا في العاشرة صباحا وتحضر معك المفتاح الكبير؟');
  await page.goBack();
  const isSeen = () =>
    page
      .getByTestId(CHAT)
      .getByText('مرحبا')
      .evaluate((line) => {
        const words = document.createRange();
        const text = line.firstChild as Text;
        words.setStart(text, text.data.indexOf('مرحبا'));
        words.setEnd(text, text.data.indexOf('يمكنك'));
        const { left, right, bottom } = line.getBoundingClientRect();
        const first = words.getBoundingClientRect();
        return first.left >= left && first.right <= right && first.bottom <= bottom;
      });
  await expect.poll(isSeen).toBe(true);
});

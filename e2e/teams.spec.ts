import { App, expect, test } from './fixtures';

test('an owner accepts somebody’s request, who then belongs to the team', async ({
  app,
  browser,
  page,
  server,
}) => {
  await app.enter();
  await page.getByRole('tab', { name: 'Teams' }).click();
  await page.getByText('Blade repair circle').click();
  await expect(page.getByText('3 members').last()).toBeVisible();
  await page.getByRole('tab', { name: 'Requests' }).click();
  await page.getByRole('button', { name: 'Accept Rosa Lindholm' }).click();
  await page.getByRole('tab', { name: 'Info' }).click();
  await expect(page.getByText('4 members').last()).toBeVisible();

  const context = await browser.newContext({ baseURL: server.origin, viewport: { width: 390, height: 844 } });
  const rosa = new App(await context.newPage());
  await rosa.enter('rosa');
  await rosa.page.getByRole('tab', { name: 'Teams' }).click();
  await rosa.page.getByText('Blade repair circle').click();
  await expect(rosa.page.getByRole('button', { name: 'Chat' })).toBeEnabled();
  await rosa.page.getByRole('button', { name: 'Leave' }).click();
  await rosa.page.getByRole('button', { name: 'Yes' }).click();
  await expect(rosa.page.getByText('Everybody at Nordwind')).toBeVisible();
  await expect(rosa.page.getByText('Blade repair circle')).toBeHidden();
  await context.close();
});

test('a message from a team’s page reaches its members, but nobody who was only invited', async ({
  app,
  backEnd,
  page,
}) => {
  await app.enter();
  await page.getByRole('tab', { name: 'Teams' }).click();
  await page.getByText('Blade repair circle').click();
  await page.getByTestId('team-chat').click();
  await page.getByTestId('chat-text').fill('The resin is here.');
  await page.getByTestId('chat-send').click();
  const told = async () => (await backEnd.received('/main/api/user/sendPushNotification'))[0]?.body;
  await expect.poll(told).toMatchObject({ userIds: ['101', '112', '114'] });
});

test('on a phone held sideways, teams that could not be loaded can be tried again', async ({
  app,
  backEnd,
  page,
}) => {
  await page.setViewportSize({ width: 844, height: 390 });
  await app.enter();
  await backEnd.fail('/main/api/teams', { times: 1 });
  await page.getByRole('tab', { name: 'Teams' }).click();
  const retry = page.getByRole('button', { name: 'Try again' });
  await expect(retry).toBeInViewport({ ratio: 1 });
  await retry.click();
  await expect(page.getByText('Blade repair circle')).toBeVisible();
});

test('messages in a team’s chat keep the name of a writer who was removed from the team', async ({
  app,
  page,
}) => {
  await app.enter();
  await page.getByRole('tab', { name: 'Teams' }).click();
  await page.getByText('Blade repair circle').click();
  await page.getByRole('button', { name: 'Remove Kofi Mensah' }).click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await expect(page.getByText('Member removed')).toBeVisible();
  await page.getByTestId('team-chat').click();
  await expect(page.getByTestId('chat-messages').getByText('Kofi Mensah')).toBeVisible();
});

test('the notice about a missing picture does not cover the choice of one', async ({ app, page }) => {
  await app.enter('kofi');
  await page.evaluate(() => window.korvalScreens!.open('ADD_TEAM_VIEW'));
  await page.getByTestId('team-name').fill('Night shift');
  await page.getByTestId('team-description-field').fill('For all who stay awake.');
  await page.getByTestId('header-save-team').click();
  await expect(page.getByText('Please add a picture')).toBeVisible();
  await page.getByTestId('team-picture').click();
  await expect(page.getByText('Gallery')).toBeVisible();
  // Check at once: the message would disappear by itself after a while.
  expect(await page.getByText('Please add a picture').count()).toBe(0);
});

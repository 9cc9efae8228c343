import type { Browser, BrowserContextOptions, Page } from '@playwright/test';
import config from '../playwright.config';
import { App, expect as expectSoon, test } from './fixtures';

const { launchOptions } = config.use!;
test.use({
  launchOptions: {
    ...launchOptions,
    args: ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'],
  },
});

/** Several pages with videos at once have much to load. */
const expect = expectSoon.configure({ timeout: 60_000 });

/** "Questions to a trauma nurse", planned for tomorrow: it begins as soon as its teacher opens her page. */
const CLASS = 1215;

async function openPage(browser: Browser, options: BrowserContextOptions): Promise<Page> {
  const permissions = ['camera', 'microphone'];
  return (
    await browser.newContext({ viewport: { width: 390, height: 844 }, permissions, ...options })
  ).newPage();
}

async function joinClass(page: Page) {
  await page.getByRole('button', { name: 'Join', exact: true }).click();
  await expect(page.getByText('By: Sofia Marchetti')).toBeVisible();
}

async function inviteToClass(browser: Browser, baseURL?: string) {
  const teacher = await openPage(browser, { baseURL });
  await teacher.goto(`/web/live-class/${CLASS}`);
  return { teacher, invitation: (await teacher.locator('#invitation').getAttribute('href'))! };
}

async function write(page: Page, text: string) {
  await page.getByTestId('class-chat-text').fill(text);
  await page.getByTestId('class-chat-send').click();
}

/** Writes to the class as a stranger: everybody who knows its channel can. */
const strangerSays = (origin: string, message: object) => {
  const place = `vadorizezu.nordwind${CLASS}/0/${encodeURIComponent(JSON.stringify(message))}`;
  return fetch(`${origin}/svc/channels/publish/local/local/0/${place}?uuid=stranger&store=1`);
};

/** A video has no text to look for: instead, this checks that the teacher's picture moves. */
const isPictureMoving = (page: Page) =>
  page.evaluate(() =>
    [...document.querySelectorAll<HTMLVideoElement>('[data-testid=class-av-box] video')].some(
      ({ videoWidth, currentTime }) => videoWidth > 0 && currentTime > 0,
    ),
  );

test('two learners take part in a class from its start to its end', async ({ browser, baseURL, backEnd }) => {
  test.slow();
  expect(backEnd.origin).toBe(baseURL);
  const [teacher, mila, rosa] = await Promise.all(
    [{ viewport: { width: 1000, height: 900 } }, {}, {}].map((options) =>
      openPage(browser, { baseURL, ...options }),
    ),
  );
  await Promise.all([new App(mila).enter('mila'), new App(rosa).enter('rosa')]);

  // The class runs while the teacher's page is open, and everybody is notified of it.
  await teacher.goto(`/web/live-class/${CLASS}`);
  await teacher.getByRole('button', { name: 'Camera and microphone' }).click();
  for (const learner of [mila, rosa]) {
    await joinClass(learner);
    await expect.poll(() => isPictureMoving(learner)).toBe(true);
  }
  await expect(teacher.locator('#people li')).toHaveCount(2);

  // What one learner writes and says reaches the other one.
  await mila.getByTestId('class-chat').click();
  await write(mila, 'Is anybody else here?');
  await expect(rosa.getByText('Mila Andersen: Is anybody else here?')).toBeVisible();
  await mila.getByTestId('class-chat-close').click();
  await mila.getByTestId('class-microphone').click();
  await expect(rosa.getByText('Participant Mila Andersen has started speaking')).toBeVisible();
  await expect(teacher.locator('#sounds video')).toHaveCount(1);

  await teacher.getByRole('button', { name: 'Turn all microphones off' }).click();
  await expect(teacher.locator('#sounds video')).toHaveCount(0);
  await expect(mila.getByTestId('class-microphone')).toHaveAccessibleName('Turn on the microphone');

  // A stranger who poses as the teacher can't end the class, nor get messages meant for her.
  const impostor = { userName: 'sofia', displayName: 'Sofia Marchetti', socketId: 'stranger' };
  await strangerSays(backEnd.origin, {
    action: 4,
    teacher: impostor,
    avSessionId: null,
    startTimeToken: '0',
  });
  await strangerSays(backEnd.origin, { action: 33, sessionId: CLASS });

  // The teacher answers only Rosa.
  await rosa.getByTestId('class-raise-hand').click();
  await expect(teacher.getByText('Rosa Lindholm has a question')).toBeVisible();
  await teacher.locator('#to').selectOption({ label: 'Rosa Lindholm' });
  await teacher.getByLabel('Message').fill('Yes, Rosa?');
  await teacher.getByRole('button', { name: 'Send' }).click();
  await expect(rosa.getByText('Sofia Marchetti: Yes, Rosa?')).toBeVisible();
  await expect(mila.getByText('Yes, Rosa?')).toHaveCount(0);
  await rosa.getByTestId('class-chat').click();
  await rosa.getByRole('tab', { name: 'Private' }).click();
  await rosa.getByTestId('class-person-sofia').click();
  await expect(rosa.getByTestId('class-private-chat').getByText('Yes, Rosa?')).toBeVisible();
  await write(rosa, 'Can we have a break?');
  await expect(teacher.getByText('Rosa Lindholm (to you): Can we have a break?')).toBeVisible();
  await rosa.getByTestId('class-private-close').click();

  await teacher.getByRole('button', { name: 'Block the chat' }).click();
  await mila.getByTestId('class-chat').click();
  await expect(mila.getByTestId('class-chat-blocked')).toBeVisible();

  await teacher.getByRole('button', { name: 'Launch' }).click();
  await mila.getByRole('button', { name: 'OK' }).click();
  await expect(mila.getByText('Start now')).toBeVisible();

  await teacher.getByRole('button', { name: 'End the class' }).click();
  await rosa.getByRole('button', { name: 'OK' }).last().click();
  // The alert about the activity, which was covered, has gone, too.
  await expect(rosa.getByTestId('alert')).toHaveCount(0);
  await Promise.all([teacher, mila, rosa].map((page) => page.context().close()));
});

test('a class goes over a media server, also once its teacher has reloaded the page', async ({
  browser,
  baseURL,
  backEnd: _,
}) => {
  test.slow();
  const mediaServer = `${baseURL}/svc/media/{stream}/{way}`;
  const [teacher, mila] = [await openPage(browser, { baseURL }), await openPage(browser, { baseURL })];
  await new App(mila).open({ MEDIA_SERVER: mediaServer });
  await new App(mila).signIn('mila');
  const begin = async () => {
    await teacher.getByRole('button', { name: 'Camera and microphone' }).click();
    await expect.poll(() => isPictureMoving(mila)).toBe(true);
  };
  await teacher.goto(`/web/live-class/${CLASS}?${new URLSearchParams({ mediaServer })}`);
  await joinClass(mila);
  await begin();
  await mila.getByTestId('class-microphone').click();
  await expect(teacher.locator('#sounds video')).toHaveCount(1);

  await teacher.reload();
  await expect.poll(() => isPictureMoving(mila)).toBe(false);
  await begin();
  await Promise.all([teacher, mila].map((page) => page.context().close()));
});

test('a learner whose connection broke joins again on the same device, but not in a second window', async ({
  browser,
  baseURL,
  backEnd: _,
}) => {
  test.slow();
  const teacher = await openPage(browser, { baseURL });
  const first = await openPage(browser, { baseURL });
  await new App(first).enter('mila');
  await teacher.goto(`/web/live-class/${CLASS}`);
  await joinClass(first);
  // A page that is closed without a connection can't tell anybody that the learner has left.
  const device = first.context();
  await device.setOffline(true);
  await first.close();
  await device.setOffline(false);

  const [again, second] = [await device.newPage(), await device.newPage()];
  await again.goto('/');
  await joinClass(again);
  await second.goto('/');
  await second.getByRole('button', { name: 'Join', exact: true }).click();
  await expect(second.getByText('Joined on another device')).toBeVisible();
  await Promise.all([teacher.context(), device].map((context) => context.close()));
});

test('learners can leave a class whose whiteboard doesn’t load', async ({ browser, baseURL, backEnd }) => {
  test.slow();
  await backEnd.fail('/live-web/livesessionmobile.html');
  const teacher = await openPage(browser, { baseURL });
  const mila = await openPage(browser, { baseURL });
  await new App(mila).enter('mila');
  await mila.getByRole('button', { name: 'Menu' }).click();
  await teacher.goto(`/web/live-class/${CLASS}`);
  await joinClass(mila);
  // Back asks before it leaves the class, even if the menu was open when the class began.
  await mila.goBack();
  await mila.getByRole('button', { name: 'No', exact: true }).click();
  await mila.getByTestId('class-leave').click();
  await mila.getByRole('button', { name: 'Yes' }).click();
  await expect(mila.getByTestId('main-tab-HomeTabTrigger')).toBeVisible();
  await Promise.all([teacher, mila].map((page) => page.context().close()));
});

test('a visitor’s invitation opens from the login form, also after a wrong password', async ({
  app,
  browser,
  baseURL,
  page,
}) => {
  const { teacher, invitation } = await inviteToClass(browser, baseURL);
  await app.open();
  await app.signIn('mila', 'wrong');
  await expect(page.getByTestId('snackbar')).toBeVisible();
  await app.openLink('korval://live/joinsession.html?q=ended');
  await expect(page.getByText('The class couldn’t be opened')).toBeVisible();
  // The alert's “OK” leads back to the login form, so it must not stay over the class.
  await app.openLink('korval://live/nothing');
  await expect(page.getByTestId('alert')).toBeVisible();
  await app.openLink(invitation);
  await expect(page.getByText('By: Sofia Marchetti')).toBeVisible();
  await expect(page.getByTestId('alert')).toBeHidden();
  await teacher.context().close();
});

test('a quiz that was begun before the class continues when the teacher launches it', async ({
  app,
  browser,
  baseURL,
  page,
}) => {
  test.slow();
  await app.enter();
  await app.follow('MODULE_REMINDER', { entityId: 1305 });
  await page.getByRole('button', { name: /^enrol/i }).click();
  await page.getByRole('button', { name: /^learn now/i }).click();
  await page.getByTestId('activity-130501').last().click();
  await page.getByTestId('quiz-start').click();
  const answer = page.getByTestId('quiz-option-2').first();
  await answer.click();

  const teacher = await openPage(browser, { baseURL });
  await teacher.goto(`/web/live-class/${CLASS}`);
  await joinClass(page);
  await teacher.locator('#activity').selectOption({ label: 'Warm up' });
  await teacher.getByRole('button', { name: 'Launch' }).click();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(answer).toBeVisible();
  await expect(answer).toBeChecked();
  const questions = page.getByTestId('quiz-go-on');
  await expect(questions).toHaveCount(5);
  for (const goOn of await questions.all()) await goOn.dispatchEvent('click');
  await page.getByTestId('quiz-submit-yes').click();
  await expect(teacher.getByText('Somebody has handed in the activity.')).toBeVisible();
  // Not “Next”: the module has more activities, but the teacher has launched only this one.
  await expect(page.getByTestId('activity-next')).toHaveText('Back to activities');
  await app.goBack();
  await page.getByRole('button', { name: 'Yes' }).click();
  await expect(page).toHaveURL(/ActivitiesView/);
  await app.goBack();
  await expect(page).toHaveURL(/LiveModuleView/);
  await teacher.context().close();
});

test('an invitation to a class opens over a half-filled form, and leads back to it', async ({
  app,
  browser,
  baseURL,
  page,
}) => {
  const { teacher, invitation } = await inviteToClass(browser, baseURL);
  await app.enter('kofi');
  await page.evaluate(() => window.korvalScreens!.open('ADD_TEAM_VIEW'));
  await page.getByTestId('team-name').fill('Night shift');
  // This first link leads nowhere.
  await app.openLink('korval://live/nothing');
  await expect(page.getByRole('button', { name: 'Try again' })).toBeVisible();
  await app.openLink(invitation);
  await expect(page.getByText('By: Sofia Marchetti')).toBeVisible();
  await page.getByTestId('class-leave').click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await expect(page.getByTestId('team-name')).toHaveValue('Night shift');
  await expect(page).toHaveURL(/AddTeamView/);
  await teacher.context().close();
});

test('a running quiz waits beneath a live event, and beneath a module that is launched in it', async ({
  app,
  page,
}) => {
  await app.enter('kofi');
  await app.push({ data: { eventType: '15', eventData: '{"moduleId":1305}' } }, 'opened');
  await expect(page).toHaveURL(/ModuleDetails/);
  await app.follow('MODULE_REMINDER', { entityId: 1305 });
  await page.getByTestId('activity-130502').click();
  await page.getByTestId('quiz-start').click();
  const answer = page.getByTestId('quiz-option-1').first();
  await expect(answer).toBeVisible();

  await page.evaluate(() => window.korvalScreens!.open('JOIN_SESSION_ROUTE_VIEW', { providerSessionId: 31 }));
  const event = await app.webPage();
  await event.getByText('For developers').click();
  await event.getByRole('button', { name: 'ACTIVITYLAUNCH' }).click();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page).toHaveURL(/ModuleDetails/);
  await app.goBack();
  await expect(page).toHaveURL(/RevampActivityView/);
  await expect(answer).toBeVisible();
});

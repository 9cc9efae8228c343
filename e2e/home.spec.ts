import type { Locator, Page } from '@playwright/test';
import { type App, expect, test } from './fixtures';

/** What an account's organisation has switched on, and what only others have. */
const homes = [
  {
    userName: 'mila',
    shown: ['header-search', 'header-all-modules', 'header-calendar', 'refresh-cache'],
    texts: ['My progress', 'My learning', 'Pick up where you left off'],
    hidden: ['header-search-bar', 'switch-leaderboard', 'dashboard-custom-button'],
  },
  {
    userName: 'sofia',
    shown: ['dashboard-custom-button'],
    texts: ['Waiting for you'],
    hidden: ['refresh-cache'],
  },
  {
    userName: 'camille',
    shown: ['header-search', 'header-calendar'],
    texts: ['Your stay so far', 'View my scorecard'],
    hidden: [
      'header-all-modules',
      'refresh-cache',
      'dashboard-custom-button',
      'main-tab-MyModulesTabTrigger',
    ],
  },
  {
    userName: 'emma',
    shown: ['header-calendar'],
    texts: ['Your learning dashboard', 'My Lessons'],
    hidden: ['header-search', 'header-all-modules', 'main-tab-MyModulesTabTrigger'],
  },
  {
    userName: 'astrid',
    shown: ['header-calendar'],
    texts: ['Safe on icy streets'],
    hidden: ['dashboard', 'header-search', 'header-all-modules', 'main-tab-HomeTabTrigger'],
  },
];

for (const { userName, shown, texts, hidden } of homes) {
  test(`the home of ${userName} shows what the organisation has switched on, and nothing else`, async ({
    app,
    page,
  }) => {
    await app.open();
    await app.signIn(userName);
    for (const text of texts) await expect(page.getByText(text, { exact: true }).first()).toBeVisible();
    for (const id of [...shown, 'header-menu', 'header-notifications']) {
      await expect(page.getByTestId(id)).toBeVisible();
    }
    for (const id of hidden) await expect(page.getByTestId(id)).toHaveCount(0);
  });
}

test('pop-ups that are due together are shown one by one, and then the app can be used', async ({
  app,
  page,
}) => {
  const inOrder = ['consent-accept', 'language-save', 'app-switch-remind', 'live-provider-ok'];
  // The last pop-up comes from a link to a session that has not begun.
  await app.open({}, 'https://app.korval.example/classroom/liveprovider/getmeetinglink/30');
  await app.signIn('ingrid');
  for (const id of inOrder) {
    await expect(page.getByTestId(id)).toBeVisible();
    for (const other of inOrder) if (other !== id) await expect(page.getByTestId(other)).toBeHidden();
    await page.getByTestId(id).click();
  }
  await expect(page.getByTestId('live-provider-ok')).toBeHidden();
  // Choosing a language has signed Ingrid in again: the bell must still show its count.
  await expect(page.getByTestId('header-notifications')).toHaveAccessibleName(/\(\d+\)/);
  await page.getByTestId('main-tab-MyModulesTabTrigger').click();
  await expect(page).toHaveURL(/SelfPacedModuleTab/);
});

const POST = 'The boat leaves at six.';

const notify = (app: App, eventType: number, eventData: object) =>
  app.push({ data: { eventType: String(eventType), eventData: JSON.stringify(eventData) } }, 'opened');
const openModule = (app: App, moduleId: number) => notify(app, 15, { moduleId });

const numberIn = async (place: Locator) => Number((await place.innerText()).match(/\d+/)?.[0]);

async function readToTheEnd(app: App, page: Page) {
  await page.getByRole('button', { name: 'Learn now' }).click();
  await page.getByTestId('activity-471101').click();
  await page.getByTestId('activity-info-done').click();
  await app.turnPages(1, 8);
  await page.getByTestId('activity-next').click();
  await page.getByTestId('early-completion-continue').click();
  await page.getByTestId('module-points-close').click();
}

async function writePost(page: Page) {
  await page.getByRole('button', { name: 'New post' }).click();
  await page.getByTestId('post-text').fill(POST);
  await page.getByTestId('post-publish').click();
  await page.getByTestId('post-proceed').click();
  await expect(page.getByTestId('post-text')).toHaveCount(0);
}

test('the home screen shows what has changed while other screens were open over it', async ({
  app,
  page,
}) => {
  test.slow();
  const tab = (name: string) => page.getByRole('tab', { name }).first();
  const countIn = (name: string) => numberIn(tab(name));
  const goHome = () => page.evaluate(() => window.korvalScreens!.open('HOME_VIEW'));
  await app.enter('lars');
  await expect(tab('My Skills')).toHaveText(/\d/);
  await expect(tab('Completed')).toHaveText(/\d/);
  const skills = await countIn('My Skills');
  const completed = await countIn('Completed');

  await openModule(app, 4711);
  await readToTheEnd(app, page);
  await goHome();
  await expect.poll(() => countIn('Completed')).toBe(completed + 1);

  // This module belongs to a skill that Lars doesn't have yet.
  await openModule(app, 1201);
  await page.getByRole('button', { name: 'Enroll now' }).click();
  await expect(page.getByRole('button', { name: 'Learn now' })).toBeVisible();
  await goHome();
  await expect.poll(() => countIn('My Skills')).toBe(skills + 1);
  await notify(app, 27, { skillId: 12 });
  await page.getByTestId('skill-unenroll').click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await expect(page.getByTestId('skill-unenroll')).toBeHidden();
  await goHome();
  await expect.poll(() => countIn('My Skills')).toBe(skills);

  await tab('My Modules').click();
  const classes = page.getByRole('tab', { name: /^Class/ });
  await classes.click();
  await expect(classes).toHaveText(/\d/);
  const joined = await numberIn(classes);
  await openModule(app, 1316);
  await page.getByRole('button', { name: 'Enroll now' }).click();
  await page.getByTestId('batch-search').fill('today');
  await page.getByTestId('batch-search').press('Enter');
  const batch = page.getByTestId('batch-131601');
  await batch.getByRole('button', { name: 'Enroll now' }).click();
  await expect(batch.getByRole('button', { name: 'Learn now' })).toBeVisible();
  await goHome();
  await expect.poll(() => numberIn(classes)).toBe(joined + 1);

  await page.getByTestId('main-tab-BuzzTabTrigger').click();
  const hint = page.getByText('Copy the link to this post').filter({ visible: true });
  await hint.click();
  await page.getByTestId('main-tab-TeamsTabTrigger').click();
  await page.getByTestId('team-1').click();
  await page.getByRole('tab', { name: 'Buzz' }).filter({ visible: true }).click();
  await hint.click();
  await writePost(page);
  await goHome();
  await page.getByTestId('main-tab-BuzzTabTrigger').click();
  await expect(page.getByText(POST).filter({ visible: true })).toBeVisible();
});

test('the browser’s own swipe back is off only on rows that are pushed sideways', async ({ app, page }) => {
  await app.enter();
  const root = page.locator('html');
  await page.locator('[data-card-row]').filter({ visible: true }).first().hover();
  await expect(root).toHaveCSS('overscroll-behavior-x', 'none');
  await page.getByTestId('header-calendar').hover();
  await expect(root).toHaveCSS('overscroll-behavior-x', 'auto');
});

import { expect, test } from './fixtures';

/** What an account's organisation has switched on, and what only others have. */
const homes = [
  {
    userName: 'mila',
    shown: [
      'header-search',
      'header-all-modules',
      'header-calendar',
      'refresh-cache',
      'dashboard-custom-button',
    ],
    texts: ['My progress', 'Pick up where you left off'],
    hidden: ['header-search-bar', 'switch-leaderboard'],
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

test('notices that come together are shown one by one, and then the app is free', async ({ app, page }) => {
  const inOrder = ['consent-accept', 'language-save', 'app-switch-remind', 'live-provider-ok'];
  // The last one comes from a link to a session that has not begun.
  await app.open({}, 'https://app.korval.example/classroom/liveprovider/getmeetinglink/30');
  await app.signIn('ingrid');
  for (const id of inOrder) {
    await expect(page.getByTestId(id)).toBeVisible();
    for (const other of inOrder) if (other !== id) await expect(page.getByTestId(other)).toBeHidden();
    await page.getByTestId(id).click();
  }
  await expect(page.getByTestId('live-provider-ok')).toBeHidden();
  // The chosen language has signed her in again: the bell still counts.
  await expect(page.getByTestId('header-notifications')).toHaveAccessibleName(/\(\d+\)/);
  await page.getByTestId('main-tab-MyModulesTabTrigger').click();
  await expect(page).toHaveURL(/SelfPacedModuleTab/);
});

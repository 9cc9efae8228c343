import type { Locator, Page, Route } from '@playwright/test';
import type { RouteKey } from '../src/shell/RouteNames';
import { type App, expect, test } from './fixtures';

interface Action {
  userName: string;
  /** Address of the request that sends the action */
  carrier: string;
  /** Opens the form and fills it, with other texts in each round. */
  enter: (page: Page, round: number) => Promise<void>;
  send: (page: Page) => Promise<void>;
  failure: string;
  /** Expects everything to be still there after a failure. */
  isKept: (page: Page, round: number) => Promise<void>;
  /** Finds what was saved: as many times as the server has it. */
  find: (page: Page, round: number) => Promise<Locator>;
  /**
   * Set if the server has only two requests to decide on. Some late replies are then failures, which leave
   * these requests undecided.
   */
  isScarce?: boolean;
}

const PICTURE = 'backend/data/media/turbines.jpg';
const home = /HomeTabTrigger/;

const open = (page: Page, key: RouteKey, params: object = {}) =>
  page.evaluate(([name, given]) => window.korvalScreens!.open(name, given), [key, params] as const);
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });
const seen = { visible: true };

const thanks = (round: number) => `Thank you, number ${round}!`;
/** Modules for each round, in skills that the learner has already */
const modules = [1701, 1801, 1812, 4113];
const openModule = (page: Page, round: number) =>
  open(page, 'MODULE_DETAILS_VIEW', { moduleData: { moduleId: modules[round - 1], moduleType: 1 } });
const conversation = { buzzDetails: { buzzPostId: 1004 } };
const coached = { userId: 101, userName: 'Mila Andersen' };
const skills = ['Hydraulics', 'Radio'].map((skillName, index) => ({ skillId: 11 + index, skillName }));

const actions: Record<string, Action> = {
  'a post': {
    userName: 'mila',
    carrier: '**/api/buzz/saveBuzzPost',
    async enter(page, round) {
      await open(page, 'CREATE_BUZZ_VIEW');
      await page.getByTestId('post-text').fill(thanks(round));
      await page.getByTestId('post-share-type').click();
      await page.getByRole('radio', { name: 'Teams' }).click();
      await page.getByTestId('post-target').click();
      await page.getByRole('radio', { name: 'Offshore crew North' }).click();
      await page.getByTestId('post-publish').click();
    },
    send: (page) => page.getByTestId('post-proceed').click(),
    failure: 'Your post couldn’t be published',
    isKept: (page, round) => expect(page.getByTestId('post-text')).toHaveValue(thanks(round)),
    async find(page, round) {
      await page.getByRole('tab', { name: 'Buzz' }).click();
      return page.getByTestId(/^buzz-post-/).filter({ hasText: thanks(round) });
    },
  },
  'a comment': {
    userName: 'mila',
    carrier: '**/api/buzz/saveBuzzPostComment/',
    async enter(page, round) {
      await open(page, 'BUZZ_VIEW', conversation);
      await page.getByTestId('comment-text').fill(thanks(round));
    },
    send: (page) => page.getByTestId('comment-send').click(),
    failure: 'Your comment couldn’t be sent',
    isKept: (page, round) => expect(page.getByTestId('comment-text')).toHaveValue(thanks(round)),
    async find(page, round) {
      await open(page, 'BUZZ_VIEW', conversation);
      return page.getByText(thanks(round));
    },
  },
  'a new team': {
    userName: 'mila',
    carrier: '**/api/team/addTeam',
    async enter(page, round) {
      await open(page, 'ADD_TEAM_VIEW');
      await page.getByTestId('team-name').fill(thanks(round));
      await page.getByTestId('team-description-field').fill('For all who help.');
      const chooser = page.waitForEvent('filechooser');
      await page.getByTestId('team-picture').click();
      await page.getByText('Gallery').click();
      await (await chooser).setFiles(PICTURE);
      await expect(page.getByTestId('team-picture').locator('img[src^="data:"]')).toBeVisible();
    },
    send: (page) => page.getByTestId('header-save-team').click(),
    failure: 'Something went wrong',
    isKept: (page, round) => expect(page.getByTestId('team-name')).toHaveValue(thanks(round)),
    async find(page, round) {
      await page.getByRole('tab', { name: 'Teams' }).click();
      return page.getByText(thanks(round)).filter(seen);
    },
  },
  'a coaching on results': {
    userName: 'jonas',
    carrier: '**/svc/coaching/api/coaching',
    async enter(page, round) {
      const metricType = [{ metricId: 1, metricName: 'Turbines back on the grid in time' }];
      await open(page, 'COACHING_CREATION_VIEW', { reporteeItem: coached, metricType });
      await page.getByTestId('coaching-strength').fill(thanks(round));
      await page.getByTestId('coaching-opportunity').fill('Ask earlier.');
      await page.getByTestId('coaching-feedback').fill('Go on like this.');
      await page.getByTestId('coaching-confirmation').click();
    },
    send: (page) => page.getByTestId('coaching-submit').click(),
    failure: 'The coaching couldn’t be saved',
    isKept: (page, round) => expect(page.getByTestId('coaching-strength')).toHaveValue(thanks(round)),
    async find(page) {
      await open(page, 'COACHING_HISTORY_VIEW', { reporteeItem: coached });
      return page.getByText('By Jonas Berg');
    },
  },
  'skills that are rated': {
    userName: 'mila',
    carrier: '**/v1/skill-assessments',
    async enter(page) {
      await open(page, 'SKILL_RATING_LIST_VIEW', { allAssessmentSkills: skills });
      const bars = page.getByRole('slider').filter(seen);
      await bars.first().waitFor();
      for (const bar of await bars.all()) await bar.press('ArrowRight');
      await button(page, 'Complete assessment').click();
    },
    send: (page) => button(page, 'Yes, Submit').click(),
    failure: 'Something went wrong',
    isKept: (page) => expect(button(page, 'Yes, Submit')).toBeEnabled(),
    find: async (page) => page.getByText('submitted'),
  },
  'an enrolment': {
    userName: 'kofi',
    carrier: '**/api/module/enrolltoSelfPacedModule/*',
    enter: openModule,
    send: (page) => button(page, /^(Enroll|Learn) now$/).click(),
    failure: 'Something went wrong',
    async isKept(page, round) {
      await expect(page).toHaveURL(home);
      await openModule(page, round);
    },
    async find(page, round) {
      await openModule(page, round);
      return button(page, 'Learn now');
    },
  },
  'a changed profile': {
    userName: 'mila',
    carrier: '**/api/user/saveUser',
    async enter(page, round) {
      await open(page, 'MY_PROFILE_VIEW');
      await page.getByTestId('header-edit-profile').click();
      await page.getByTestId('profile-firstName').fill(`Mila ${round}`);
    },
    send: (page) => page.getByTestId('header-edit-profile').click(),
    failure: 'Your profile couldn’t be updated',
    isKept: (page, round) => expect(page.getByTestId('profile-firstName')).toHaveValue(`Mila ${round}`),
    async find(page, round) {
      await open(page, 'MY_PROFILE_VIEW');
      return page.locator(`[value="Mila ${round}"]`);
    },
  },
  'an approval': {
    userName: 'jonas',
    carrier: '**/api/workflows/*/approval-action',
    async enter(page) {
      await open(page, 'APPROVAL_MODULE_LIST');
      await page.getByTestId('approval-approve').first().click();
    },
    send: (page) => button(page, 'Approve').last().click(),
    failure: 'Your decision couldn’t be saved',
    async isKept(page) {
      await button(page, 'Close').click();
      await page.getByTestId('approval-approve').first().click();
    },
    find: async (page) => page.getByText('Approved'),
    isScarce: true,
  },
};

const failures: Record<string, (route: Route) => Promise<void>> = {
  'a 500': (route) => route.fulfill({ status: 500, json: {} }),
  'a “no” within a 200': (route) => route.fulfill({ json: { status: false } }),
  'a reply that is cut': async (route) => {
    await route.fetch();
    await route.abort();
  },
};

/** Sends the request, and holds its reply back until the returned function is called. */
async function sendSlowly(page: Page, { carrier, send }: Action, isFailure = false) {
  const held = Promise.withResolvers<void>();
  const asked = Promise.withResolvers<void>();
  const answered = Promise.withResolvers<void>();
  const answer = async (route: Route) => {
    const reply = isFailure ? { status: 500, json: {} } : { response: await route.fetch() };
    asked.resolve();
    await held.promise;
    await route.fulfill(reply);
    answered.resolve();
  };
  await page.route(carrier, answer, { times: 1 });
  await send(page);
  await asked.promise;
  return async () => {
    held.resolve();
    await answered.promise;
    // Time for whatever the reply sets off
    await page.waitForTimeout(500);
  };
}

async function goHome(page: Page) {
  await open(page, 'HOME_VIEW');
  // A question whether to leave the form, or a notice of a late failure, may cover the tab. A late reply may
  // close the form together with its question: then the home has to be opened again.
  const answer = button(page, /^(Leave|Close)$/);
  const tab = page.getByTestId('main-tab-HomeTabTrigger');
  await expect(async () => {
    if (await answer.isVisible()) await answer.click({ timeout: 5000 });
    else await open(page, 'HOME_VIEW');
    await tab.click({ timeout: 500 });
    await expect(page).toHaveURL(home, { timeout: 500 });
  }).toPass();
}

async function signInAnew(app: App, page: Page) {
  await page.getByTestId('header-menu').first().click();
  await page.getByText('Log out').click();
  await page.waitForURL(/LoginView/);
  await app.signIn('rosa');
  await expect(page).toHaveURL(home);
}

for (const [name, action] of Object.entries(actions)) {
  test(`${name}: nothing is lost or sent twice, and a late reply disturbs nobody`, async ({ app, page }) => {
    test.slow();
    const { enter, send, failure, isKept, find, isScarce } = action;
    const notice = page.getByTestId(/^(snackbar|alert)$/);
    await app.enter(action.userName);

    await enter(page, 1);
    for (const [fault, answer] of Object.entries(failures)) {
      await test.step(fault, async () => {
        const answered = Promise.withResolvers<void>();
        await page.route(action.carrier, async (route) => answered.resolve(await answer(route)), {
          times: 1,
        });
        await send(page);
        // Wait for the reply first: the notice may still be that of the last try.
        await answered.promise;
        await expect(notice).toContainText(failure);
        await isKept(page, 1);
      });
    }
    await send(page);
    await expect(await find(page, 1)).toHaveCount(1);

    await test.step('a late reply after leaving', async () => {
      await goHome(page);
      await enter(page, 2);
      const letGo = await sendSlowly(page, action, isScarce);
      await goHome(page);
      await letGo();
      await expect(page).toHaveURL(home);
    });

    await test.step('a late reply after opening something else', async () => {
      await goHome(page);
      await enter(page, 3);
      const letGo = await sendSlowly(page, action, isScarce);
      await open(page, 'LEADERBOARD_RULE_BOOK');
      await letGo();
      await expect(page).toHaveURL(/RuleBook/i);
    });

    await test.step('a late reply after signing out and in as somebody else', async () => {
      await goHome(page);
      await enter(page, 4);
      const letGo = await sendSlowly(page, action);
      await goHome(page);
      await signInAnew(app, page);
      await expect(notice).toHaveCount(0);
      await letGo();
      await expect(notice).toHaveCount(0);
      await expect(page).toHaveURL(home);
    });
  });
}

import type { Locator, Page } from '@playwright/test';
import type { RouteKey } from '../src/shell/RouteNames';
import { expect, test } from './fixtures';

const COLUMN = 720;

test('in a wide window, a list and its tabs keep to reading width', async ({ app, page }) => {
  await page.setViewportSize({ width: 1280, height: 800 });
  await app.enter('jonas');
  await page.evaluate(() => window.korvalScreens?.open('SKILL_ASSESSMENT_REQUEST_VIEW'));
  await expect(page.getByTestId('skill-assessment-row-item').first()).toBeVisible();
  const tabs = await page.getByRole('tab', { name: /^(All|Pending)$/ }).all();
  const boxes = await Promise.all(tabs.map((tab) => tab.boundingBox()));
  const left = (1280 - COLUMN) / 2;
  expect(boxes.map((box) => [box?.x, box?.width])).toEqual([
    [left, COLUMN / 2],
    [left + COLUMN / 2, COLUMN / 2],
  ]);
});

const selfPaced = { moduleId: 1301, moduleType: 1 };

test('in a wide window, main tabs, chats and what stands below a wide picture keep to reading width, too', async ({
  app,
  page,
}) => {
  await page.setViewportSize({ width: 1280, height: 800 });
  await app.enter('mila');
  const expectColumn = async (row: Locator) => {
    await expect(row.first()).toBeVisible();
    const box = (await row.first().boundingBox())!;
    const margins = [box.x, 1280 - box.x - box.width].map((margin) => margin - (1280 - COLUMN) / 2);
    // The row is within the column and fills it, except for small margins.
    for (const margin of margins) expect(margin).toBeGreaterThanOrEqual(0);
    for (const margin of margins) expect(margin).toBeLessThan(20);
  };

  const tabs: [string, Locator][] = [
    ['LeaderboardTabTrigger', page.getByTestId('leaderboard-own-standing')],
    ['ChatTabTrigger', page.getByTestId('chat-conv_private_101_112')],
    ['MyModulesTabTrigger', page.getByRole('tablist').filter({ hasText: 'Self-paced' })],
  ];
  for (const [tab, row] of tabs) {
    await page.getByTestId(`main-tab-${tab}`).click();
    await expectColumn(row);
  }

  const screens: [RouteKey, object, Locator][] = [
    [
      'CHAT_WINDOW',
      { conversation: { itemId: 112, isTeam: false, name: 'Kofi' } },
      page.getByTestId('chat-messages'),
    ],
    ['CALENDAR_VIEW', {}, page.getByTestId('calendar-knob')],
    ['ACTIVITIES_VIEW', { selectedModule: selfPaced }, page.getByTestId(/^activity-\d/)],
    ['CONTENT_COLLECTION_DETAIL', { collectionId: 51 }, page.getByTestId('content-module-item-touchable')],
    ['DETAILED_SKILL_VIEW', { skillId: 13 }, page.getByTestId('skill-description')],
  ];
  for (const [name, params, row] of screens) {
    await page.evaluate(([key, given]) => window.korvalScreens?.open(key, given), [name, params] as const);
    await expectColumn(row);
  }
});

test('on an upright tablet, titles above a page stand in its column', async ({ app, page }) => {
  await page.setViewportSize({ width: 834, height: 1194 });
  await app.enter('mila');
  const screens: [RouteKey, object, string][] = [
    ['MODULE_DETAILS_VIEW', { moduleData: selfPaced }, 'From a breeze to the grid'],
    ['MY_SKILLS_DETAIL_VIEW', { skillId: 13 }, 'Turbine basics'],
    ['ACTIVITIES_VIEW', { selectedModule: selfPaced }, 'From a breeze to the grid'],
    ['MY_SKILLS_DETAIL_VIEW_V2', { skillId: 13 }, 'Turbine basics'],
    ['CONTENT_COLLECTION_DETAIL', { collectionId: 51 }, 'Your first month at sea'],
  ];
  for (const [name, params, title] of screens) {
    await page.evaluate(([key, given]) => window.korvalScreens?.open(key, given), [name, params] as const);
    const heading = page.getByRole('heading', { name: title }).filter({ visible: true }).last();
    const indent = async () => ((await heading.boundingBox())?.x ?? 0) - (834 - COLUMN) / 2;
    await expect.poll(indent, name).toBeGreaterThan(0);
    expect(await indent(), name).toBeLessThan(24);
  }
});

test('the mouse wheel moves a list even from beside its column', async ({ app, page }) => {
  await page.setViewportSize({ width: 1280, height: 800 });
  await app.enter('mila');
  const expectToMove = async (row: Locator, direction: 1 | -1) => {
    await expect(row).toBeVisible();
    const { y } = (await row.boundingBox())!;
    await page.mouse.move(40, 500);
    await page.mouse.wheel(0, -300 * direction);
    // On screens with more than one pixel per point, the browser scrolls less far than the wheel was turned.
    await expect.poll(async () => ((await row.boundingBox())!.y - y) * direction).toBeGreaterThan(50);
  };
  await page.getByTestId('main-tab-MyModulesTabTrigger').click();
  await expectToMove(page.getByText('Notes that help later').first(), -1);
  await page.evaluate(() =>
    window.korvalScreens?.open('CHAT_WINDOW', { conversation: { itemId: 112, isTeam: false, name: 'Kofi' } }),
  );
  await expectToMove(page.getByText('See you on the early boat.').last(), 1);
});

test('on a small phone, the figures of a skill scroll away to make room for its modules', async ({
  app,
  page,
}) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await app.enter('kofi');
  await page.evaluate(() => window.korvalScreens?.open('MY_SKILLS_DETAIL_VIEW', { skillId: 13 }));
  await page.getByTestId('btn-skill-stat').click();
  const explore = page.getByRole('tab', { name: 'Explore' }).filter({ visible: true }).last();
  await explore.click();
  const figures = page.getByTestId('skill-score');
  await expect(async () => {
    await page.getByTestId('btn-skill-stat').hover({ timeout: 1000 });
    await page.mouse.wheel(0, 1000);
    await expect(figures).not.toBeInViewport({ timeout: 1000 });
  }).toPass();
  // The tabs are now right under the header, so that the list has the rest of the screen.
  expect((await explore.boundingBox())?.y).toBeLessThan(140);
});

test('on a small phone, a module’s long name covers neither its tabs nor its buttons', async ({
  app,
  page,
}) => {
  const name = 'From a breeze to the grid';
  const longName = Array(12).fill(name).join(', ');
  await page.setViewportSize({ width: 360, height: 640 });
  await app.enter();
  await page.route('**/api/**', async (route) => {
    const reply = await route.fetch();
    await route.fulfill({ response: reply, body: (await reply.text()).replaceAll(name, longName) });
  });
  const topOf = async (place: Locator) => (await place.boundingBox())?.y;
  const heading = page.getByRole('heading', { name: longName }).filter({ visible: true });

  const open = (screen: RouteKey, params: object) =>
    page.evaluate(([key, given]) => window.korvalScreens?.open(key, given), [screen, params] as const);

  await open('MODULE_DETAILS_VIEW', { moduleData: { moduleId: 1301, moduleType: 1 } });
  await expect(heading).toBeVisible();
  expect(await topOf(page.getByRole('tab', { name: 'Description' }))).toBeLessThan(360);

  // In landscape
  await page.setViewportSize({ width: 640, height: 360 });
  await open('ACTIVITIES_VIEW', { selectedModule: { moduleId: 1301, moduleType: 1 } });
  const back = await page.getByTestId('module-back').boundingBox();
  expect(await topOf(heading)).toBeGreaterThanOrEqual((back?.y ?? 0) + (back?.height ?? 0));
  await page.unrouteAll({ behavior: 'ignoreErrors' });
});

/**
 * Turns the phone to landscape, with the system's bar on the right. Returns a check that a button is beside
 * the bar.
 */
async function layOnSide(page: Page) {
  const end = 740 - 48;
  await page.setViewportSize({ width: 740, height: 360 });
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Emulation.setSafeAreaInsetsOverride', { insets: { right: 740 - end } });
  return async (button: string) => {
    await expect(page.getByTestId(button)).toBeVisible();
    const { x, width } = (await page.getByTestId(button).boundingBox())!;
    expect(x + width, button).toBeLessThanOrEqual(end);
    expect(x + width, button).toBeGreaterThan(end - 24);
  };
}

test('on a phone on its side, buttons stand right beside the system’s bar and not under it', async ({
  app,
  page,
}) => {
  const expectBesideBar = await layOnSide(page);
  await app.enter('kofi');
  const film = { moduleId: 1307, activity: { activityId: 130702, activityType: 8, name: 'A turbine' } };
  const screens: [RouteKey, object, string[]][] = [
    ['CHAT_WINDOW', { conversation: { itemId: 101, isTeam: false, name: 'Mila' } }, ['chat-send']],
    ['BUZZ_VIEW', { buzzDetails: { buzzPostId: 1004 } }, ['comment-record']],
    ['MAXED_SINGLE_WIDGET_VIEW', { key: 17 }, ['add-skill']],
    ['MODULE_SELECTION_SCREEN', {}, ['modules-add']],
    ['REVAMP_ACTIVITY_VIEW', film, ['activity-options', 'video-full-screen']],
  ];
  for (const [name, params, buttons] of screens) {
    await page.evaluate(([key, given]) => window.korvalScreens?.open(key, given), [name, params] as const);
    for (const button of buttons) await expectBesideBar(button);
  }
});

test('on a phone on its side, the hint about a film’s languages points at the globe', async ({
  app,
  page,
}) => {
  await layOnSide(page);
  await app.enter('kofi');
  await page.evaluate(() =>
    window.korvalScreens?.open('REVAMP_ACTIVITY_VIEW', {
      moduleId: 1307,
      activity: { activityId: 130702, activityType: 8, name: 'A turbine' },
      activityVariantsInfo: ['en', 'fr'].map((contentLanguage) => ({ contentLanguage, activityId: 130702 })),
      hasUserAccessedAnyVariantOfActivity: true,
    }),
  );
  // The hint stays for seconds only: look at each frame.
  await page.waitForFunction(() => {
    const middle = (selector: string) => {
      const { left, right } = document.querySelector(selector)?.getBoundingClientRect() ?? {};
      return (Number(left) + Number(right)) / 2;
    };
    const tip = middle('[data-testid=video-coach-mark] > *');
    return Math.abs(tip - middle('[data-testid="1706001365521"]')) < 2;
  });
});

test('in Arabic, where Back is on the right, it stands beside that bar, too', async ({ app, page }) => {
  const expectBesideBar = await layOnSide(page);
  await app.open();
  await page.getByRole('button', { name: /language|^en$/i }).click();
  await page.getByText('Arabic العربية').click();
  await expect(page.locator('html')).toHaveAttribute('dir', 'rtl');
  await expect(page.getByText('كلمة المرور')).toBeVisible();
  await app.signIn();
  await expect(page).toHaveURL(/HomeTabTrigger/);
  await page.evaluate(() => window.korvalScreens?.open('CALENDAR_VIEW'));
  await expectBesideBar('header-back');

  // The picture of a skill continues under the bar.
  await page.evaluate(() => window.korvalScreens?.open('MY_SKILLS_DETAIL_VIEW', { skillId: 13 }));
  const pictures = page.locator('img').filter({ visible: true });
  const hasWidePicture = () =>
    pictures.evaluateAll((all) =>
      all.some((one) => {
        const { left, right } = one.getBoundingClientRect();
        return left <= 0 && right >= innerWidth;
      }),
    );
  await expect.poll(hasWidePicture).toBe(true);
});

test('in a wide window all of an assessment can be reached', async ({ app, page }) => {
  await page.setViewportSize({ width: 1280, height: 800 });
  await app.enter('freya');
  await page.evaluate(() =>
    window.korvalScreens?.open('ADAPTIVE_ASSESSMENT_VIEW', {
      skillData: { skillId: 13, korvalSkillId: 13, skillName: 'Wind' },
      completeSkillAssessment: async () => {},
      navigateToMySkillDetail: () => {},
    }),
  );
  await page.getByTestId('assessment-begin').click();
  await page.getByTestId('assessment-ready').click();
  await page.getByTestId('assessment-option-1').click();
  for (const part of [page.getByTestId('assessment-submit'), page.getByRole('timer')]) {
    await expect(part).toBeInViewport({ ratio: 1 });
  }
});

test('a dialog over a wide list is no wider than its choices need', async ({ app, page }) => {
  await page.setViewportSize({ width: 1280, height: 800 });
  await app.enter('mila');
  await page.getByTestId('main-tab-MyModulesTabTrigger').click();
  const widths: [RegExp, number][] = [
    [/^Sort/, 480],
    [/^Filter/, 640],
  ];
  const box = page.getByTestId('appModal');
  for (const [button, width] of widths) {
    await page.getByRole('button', { name: button }).click();
    await expect(box).toBeVisible();
    expect((await box.boundingBox())?.width).toBe(width);
    await page.getByTestId('modal-backdrop').click({ position: { x: 20, y: 100 } });
    await expect(box).toHaveCount(0);
  }
});

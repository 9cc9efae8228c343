import type { Page } from '@playwright/test';
import { type App, expect, test } from './fixtures';

async function openActivity(app: App, page: Page, moduleId: number, activityId: number) {
  await app.enter('kofi');
  await app.follow('MODULE_REMINDER', { entityId: moduleId });
  await page.getByTestId(`activity-${activityId}`).click();
}

test('the keyboard reaches what is in front, and nothing else', async ({ app, page }) => {
  const menu = page.getByRole('navigation', { name: 'Menu' });
  const button = page.getByTestId('header-menu');
  await app.enter();
  await button.waitFor();

  const logOut = page.getByText('Log out', { exact: true });
  const reach = () =>
    logOut.evaluate((text) => {
      const row = text.closest<HTMLElement>('[role=button]');
      row?.focus();
      return row !== null && row === document.activeElement;
    });
  expect(await reach()).toBe(false);

  await button.focus();
  await page.keyboard.press('Enter');
  await expect(menu).toBeFocused();
  expect(await reach()).toBe(true);
  await page.keyboard.press('Escape');
  await expect(button).toBeFocused();

  await page.keyboard.press('Enter');
  await page.getByTestId('drawer-wallet').press('Enter');
  await expect(page).toHaveTitle(/My wallet/);
  await page.goBack();
  await expect(button).toBeFocused();
});

test('what fingers open by holding or swiping opens by keys, too', async ({ app, page }) => {
  await app.enter();
  await page.getByTestId('main-tab-ChatTabTrigger').click();
  const chat = page.getByRole('button', { name: /^Kofi Mensah/ });
  await chat.focus();
  await page.keyboard.press('Tab');
  const pin = page.getByRole('button', { name: 'Pin: Kofi Mensah' });
  await expect(pin).toBeFocused();
  // A trial click waits until nothing covers the button.
  await pin.click({ trial: true });

  await chat.press('Enter');
  const message = page.getByRole('button', { name: 'Thanks, I start tonight.' });
  await message.press('Enter');
  await expect(page.getByRole('dialog', { name: 'More options' })).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(message).toBeFocused();
});

test('Tab loads a widget that wasn’t in view before', async ({ app, page }) => {
  await app.enter();
  await page.getByRole('group', { name: 'Modules to do', exact: true }).focus();
  await expect(page.getByTestId(/my-todo-widget.*button/)).toBeFocused();
});

for (const browser of ['Chromium', 'Firefox and Safari']) {
  test(`Tab skips no row of a long list in ${browser}`, async ({ app, page }) => {
    if (browser !== 'Chromium') {
      // These browsers don't support `reading-flow`.
      await page.addInitScript(() => {
        CSS.supports = () => false;
      });
    }
    await app.enter();
    await page.getByRole('group', { name: 'Modules to do', exact: true }).focus();
    await page.getByTestId(/my-todo-widget.*button/).press('Enter');

    await page.getByRole('button', { name: /^Notes that help later/ }).focus();
    const focused = page.locator(':focus');
    const names = new Set<string>();
    const sort = page.getByRole('button', { name: /^Sort by/ });
    while (!(await sort.evaluate((button) => button === document.activeElement))) {
      const text = await focused.innerText();
      if (text) names.add(text);
      await page.keyboard.press('Tab');
    }
    // At least the first page of the list: more may have been loaded since.
    expect(names.size).toBeGreaterThanOrEqual(15);
  });
}

test('a video can be stopped by keys, even after its controls have faded', async ({ app, page }) => {
  await openActivity(app, page, 1319, 131902);
  await page.getByTestId('activity-info-done').click();
  await page.getByRole('button', { name: 'Show controls' }).press('Enter');
  await page.getByRole('button', { name: 'Pause' }).press('Enter');
  await expect(page.getByRole('button', { name: 'Play', exact: true })).toBeVisible();
});

test('Page Up and Page Down turn no card that can’t be swiped', async ({ app, page }) => {
  await openActivity(app, page, 1305, 130504);
  await page.getByTestId('quiz-start').click();
  const onShow = (testID: string) => page.locator(`[data-testid="${testID}"]:not([inert] *)`);
  const second = page.getByText('Question 2 of 5');
  await onShow('quiz-option-1').press(' ');
  await onShow('quiz-option-1').press('PageDown');
  await page.waitForTimeout(1000);
  await expect(second).not.toBeInViewport();
  await onShow('quiz-go-on').press('Enter');
  await expect(second).toBeInViewport({ ratio: 1 });
  await page.waitForTimeout(1000);
  await onShow('quiz-option-1').press('PageUp');
  await page.waitForTimeout(1000);
  await expect(second).toBeInViewport({ ratio: 1 });
});

test('the next question of an assignment takes the focus along', async ({ app, page }) => {
  await openActivity(app, page, 1306, 130606);
  await page.getByRole('button', { name: 'Close' }).last().press('Enter');
  await page.getByRole('button', { name: 'Next', exact: true }).press('Enter');
  await expect(page.getByText('Question 2 of 2')).toBeInViewport({ ratio: 1 });
  await page.keyboard.press('Tab');
  await expect(page.getByTestId('assignment-criteria').nth(1)).toBeFocused();
});

test('a control that takes the focus scrolls out from behind the bars over its page', async ({
  app,
  page,
}) => {
  await app.enter();
  const refresh = page.getByTestId('refresh-cache');
  const filter = page.getByRole('button', { name: 'Filter' });
  await page.getByRole('button', { name: 'View my scorecard' }).focus();
  await filter.evaluate((button) => {
    let list = button.parentElement!;
    while (!/auto|scroll/.test(getComputedStyle(list).overflowY)) list = list.parentElement!;
    list.scrollTop += button.getBoundingClientRect().top - 4;
  });
  await filter.evaluate((button) => button.focus({ preventScroll: true }));
  await page.keyboard.press('Shift+Tab');
  await expect(refresh).toBeFocused();
  const isSeen = () =>
    refresh.evaluate((button) => {
      const { left, top, width } = button.getBoundingClientRect();
      return button.contains(document.elementFromPoint(left + width / 2, top + 2));
    });
  await expect.poll(isSeen).toBe(true);
});

test('an embedded web page loses the focus once another screen covers it', async ({ app, page }) => {
  await app.enter();
  await page.evaluate(() =>
    window.korvalScreens!.open('CAREER_ADVANCEMENT_WEB_VIEW', { careerRequestData: {} }),
  );
  const webApp = await app.webPage();
  await webApp.getByRole('button', { name: 'Show the chart' }).press('Enter');
  await expect(page).toHaveURL(/PdfViewer/i);
  await expect(page.locator('iframe:focus')).toHaveCount(0);
});

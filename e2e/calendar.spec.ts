import { expect, test } from './fixtures';

const learners = '/main/api/module/learners/calendar-modules';

test('the calendar shows one’s own days, and to managers those of their people', async ({
  app,
  backEnd,
  page,
}) => {
  const askedFor = async () => (await backEnd.received(learners)).map(({ body }) => body.userIds);
  await app.enter('jonas');
  await backEnd.fail(learners, { times: 1 });
  await page.getByTestId('header-calendar').click();
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByText('Toolbox talk')).toBeVisible();

  // The month after the next one is loaded ahead, and only once.
  await page.getByTestId('calendar-knob').click();
  await page.getByTestId('calendar-later').click();
  await page.getByTestId('calendar-earlier').click();
  await expect.poll(askedFor).toHaveLength(3);
  await page.setViewportSize({ width: 844, height: 390 });
  await expect(page.getByTestId('calendar-knob')).toBeInViewport({ ratio: 1 });
  await page.setViewportSize({ width: 390, height: 844 });

  await page.getByTestId('calendar-filter').click();
  await page.getByText('My reportees (Line manager)').click();
  await expect(page.getByText('Mila Andersen').first()).toBeVisible();
  await expect(page.getByText('Toolbox talk')).toBeHidden();
  await page.getByTestId('calendar-person').click();
  await page.getByText('Kofi Mensah').last().click();
  await expect.poll(async () => (await askedFor()).at(-1)).toEqual([112]);

  await page.getByTestId('header-switch-view').click();
  await expect(page.getByText('My Modules', { exact: true }).last()).toBeVisible();
});

test('the open month shows the chosen day in a low window, too', async ({ app, page }) => {
  await app.enter();
  await page.getByTestId('header-calendar').click();
  await page.getByTestId('calendar-knob').click();
  const fourthMonday = page.getByTestId(/^day-/).nth(21);
  await fourthMonday.click();
  await page.setViewportSize({ width: 844, height: 390 });
  await expect(fourthMonday).toBeInViewport({ ratio: 0.9 });
});

test('calendar and due dates follow when days go by in the open app', async ({ app, page }) => {
  const today = async () =>
    page.getByTestId(await page.evaluate(() => `day-${new Date().toLocaleDateString('sv')}`));
  await page.clock.install();
  await app.enter();
  await page.getByTestId('header-calendar').click();
  await expect(await today()).toHaveAttribute('aria-pressed', 'true');
  await page.clock.fastForward('25:00:00');
  await expect(await today()).toHaveAttribute('aria-pressed', 'true');

  await page.getByTestId('header-back').click();
  await page.getByTestId('main-tab-MyModulesTabTrigger').click();
  const due = page.getByText(/^\(Due /).first();
  const before = await due.innerText();
  await page.clock.fastForward('25:00:00');
  await expect(due).not.toHaveText(before);
});

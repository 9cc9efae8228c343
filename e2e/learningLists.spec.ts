import { expect, test } from './fixtures';

const todo = '/main/api/module/getPagedToDoList';
const trending = '/main/api/module/getTrendingModules';
const partners = '/main/api/analytics/getLearningPartners';
const waiting = '/svc/ojt/count';

test('the dashboard loads only widgets that are in view', async ({ app, backEnd, page }) => {
  const countOf = async (path: string) => (await backEnd.received(path)).length;
  await app.enter();
  // Once this widget has loaded, all others in view have had their time, too.
  await expect(page.getByText('A blade is born')).toBeVisible();
  for (const path of [waiting, todo, trending, partners]) expect(await countOf(path)).toBe(0);

  await page.getByTestId('dashboard').hover();
  await page.mouse.wheel(0, 850);
  await expect(page.getByText(/^\(\d+\)$/).first()).toBeVisible();
  expect(await countOf(todo)).toBe(1);
  expect(await countOf(partners)).toBe(0);

  await page.mouse.wheel(0, 20_000);
  await page.getByRole('heading', { name: 'Learning partners' }).scrollIntoViewIfNeeded();
  await expect(page.getByText('University courses, free to try')).toBeVisible();
  // A widget that was only scrolled past has sent no request.
  expect(await countOf(trending)).toBe(0);
});

test('the to-do list is paged, sorted, filtered and searched', async ({ app, backEnd, page }) => {
  const questions = async () => (await backEnd.received(todo)).map(({ query }) => query);
  const row = page.getByRole('button').filter({ has: page.getByText(/^(Not started|In progress)$/) });
  await app.enter();
  await page.getByText('My Modules').click();
  await expect(row.first()).toBeVisible();

  await backEnd.fail(todo, { times: 1 });
  const retry = page.getByRole('button', { name: 'Try again' });
  await row.first().hover();
  await expect(async () => {
    await page.mouse.wheel(0, 2000);
    await expect(retry).toBeInViewport({ timeout: 200 });
  }).toPass();
  await retry.click();
  await expect(retry).toBeHidden();
  await expect.poll(async () => (await questions()).map(({ offset }) => offset)).toEqual(['0', '15', '15']);

  await page.getByRole('button', { name: 'Sort' }).click();
  await page.getByText('Enrollment date').click();
  await page.getByRole('button', { name: 'Filter' }).click();
  await page.getByText('Status', { exact: true }).click();
  await page.getByRole('checkbox', { name: 'In progress' }).click();
  const apply = page.getByRole('button', { name: 'Apply' });
  await apply.click();
  // The filter panel keeps the focus until it has closed.
  await expect(apply).toBeHidden();
  await expect(row.filter({ hasText: 'Not started' })).toHaveCount(0);
  await expect(row.first()).toBeVisible();

  await page.getByPlaceholder('Search Modules').fill('reading');
  await page.keyboard.press('Enter');
  await expect(row.filter({ hasNotText: /reading/i })).toHaveCount(0);
  await expect(row.first()).toBeVisible();
  expect((await questions()).at(-1)).toMatchObject({
    offset: '0',
    sortBy: 'enrollmentDate',
    status: '1',
    searchText: 'reading',
  });
});

import { expect, test } from './fixtures';

test('the built app opens and shows something', async ({ app, page }) => {
  const failures: string[] = [];
  page.on('pageerror', (error) => failures.push(error.message));
  await app.open();
  await expect(page.locator('#root')).toHaveText(/\S/);
  await app.screenshot('start');
  expect(failures).toEqual([]);
});

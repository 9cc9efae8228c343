import { expect, test } from './fixtures';

test('a manager finds a crew, looks at one team and at everybody in a business unit', async ({
  app,
  page,
}) => {
  await app.enter('jonas');
  await page.getByRole('button', { name: 'Menu' }).click();
  await page.getByText('People analytics').click();
  const people = page.getByTestId(/^reportee-\d+$/);
  await expect(people.first()).toBeVisible();
  // The figures are those of the current quarter.
  await expect(page.getByRole('button', { name: 'Filter 1' })).toHaveText('1');

  const top = page.getByTestId('participation-tile');
  await people.first().hover();
  await page.mouse.wheel(0, 5000);
  await expect(top).not.toBeInViewport();
  await page.getByRole('button', { name: 'Search' }).click();
  await page.keyboard.type('a');
  await expect(top).toBeInViewport();
  await page.keyboard.type('ino.aalto');
  await expect(people).toHaveCount(1);
  await people.getByText('9 Reportees').click();
  await expect(page.getByRole('heading', { name: 'aino.aalto’s reportees' })).toBeVisible();
  await expect(people.filter({ visible: true }).first()).toContainText('Dario Jansen');
  // The search has found no other manager whose people could be shown.
  await expect(page.getByRole('button', { name: 'View as' })).toHaveCount(0);

  await page.goBack();
  // Going back has closed the search field, and with it the search.
  await expect(people.filter({ hasText: 'Mila Andersen' })).toBeVisible();
  await page.getByText('All Reportees').click();
  await page.getByText('Business unit').click();
  const unit = page.getByTestId('field-value-1');
  await expect(unit).toContainText('Offshore service');
  await unit.click();
  await expect(people.filter({ hasText: 'Mila Andersen', visible: true })).toContainText('Offshore service');
});

test('a manager sees how far people have come in a journey', async ({ app, page }) => {
  await app.enter('jonas');
  await page.getByRole('button', { name: 'Menu' }).click();
  await page.getByText('People analytics').click();
  await page.getByRole('tab', { name: 'By Journey' }).click();
  await page.getByTestId('journey-801').click();
  await expect(page.getByTestId('learner-101')).toContainText('Mila Andersen');
});

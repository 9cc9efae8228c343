import { expect, test } from './fixtures';

for (const browser of ['Chrome', 'Safari'] as const) {
  test.describe(`in a page that ${browser} translates`, () => {
    test('managers read results under the name of the person', async ({ app, page }) => {
      await app.enter('jonas');
      await page.getByRole('button', { name: 'Menu' }).click();
      await page.getByText('People analytics').click();
      const people = page.getByTestId(/^reportee-\d+$/);
      await expect(people.first()).toBeVisible();
      await app.translate(browser);
      await page.getByRole('button', { name: 'Search' }).click();
      await page.keyboard.type('aino.bakker');
      await expect(people).toHaveCount(1);
      await expect(people).toContainText('Aino Bakker (aino.bakker)');
    });

    test('a trainer’s notice changes with the first photo of the class', async ({ app, page }) => {
      await app.enter('sofia');
      await page.getByRole('button', { name: 'Menu' }).click();
      await page.getByTestId('drawer-classroomCompletion').click();
      await page.getByTestId('complete-131601').click();
      const notice = page.getByText('Participants who aren’t marked');
      await expect(notice).toContainText('Please add a photo');
      await page.getByRole('button', { name: 'Add photo' }).click();
      await app.translate(browser);
      const chooser = page.waitForEvent('filechooser');
      await page.getByText('Gallery').click();
      await (await chooser).setFiles('backend/data/media/turbines.jpg');
      await expect(notice).toHaveText('Participants who aren’t marked will count as absent.');
    });

    test('a comment that its author has edited shows its new text', async ({ app, page }) => {
      await app.enter('kofi');
      await page.getByTestId('main-tab-BuzzTabTrigger').click();
      await page.getByText('Copy the link to this post').click();
      await page.getByText('We brought both boats home').click();
      const comment = page.getByText('And for the');
      await expect(comment).toHaveText('And for the soup.');
      await app.translate(browser);
      await page.route('**/getBuzzPostComments/**', async (route) => {
        const response = await route.fetch();
        await route.fulfill({
          response,
          body: (await response.text()).replace('for the soup', 'for the bread'),
        });
      });
      await app.push({ data: { eventType: '2', eventData: '{"buzzPostId":501}' } }, 'opened');
      await expect(comment).toHaveText('And for the bread.');
    });
  });
}

import { expect, test } from './fixtures';

test('a learner adds a skill, filters its modules and leaves it again', async ({ app, backEnd, page }) => {
  await app.enter('mila');
  const add = page.getByRole('button', { name: 'Add Skills' }).first();
  await page.mouse.move(200, 500);
  await expect(async () => {
    await page.mouse.wheel(0, 600);
    await expect(add).toBeVisible({ timeout: 300 });
  }).toPass();
  await add.click();
  await page.getByTestId('explore-skill-choose-18').click();
  await page.getByTestId('explore-skills-proceed').click();
  await page.getByRole('radio', { name: 'Intermediate' }).click();
  await page.getByTestId('skill-level-proceed').click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await page.waitForURL(/HomeTabTrigger/);
  const [{ body }] = await backEnd.received('/main/api/skill/mapSpecificSkillsToUser');
  expect(body).toMatchObject({ skills: [{ skillId: 18, competencyLevel: 3 }], isSelfEnrolled: true });

  await app.push({ data: { eventType: '27', eventData: JSON.stringify({ skillId: 18 }) } }, 'opened');
  await expect(page.getByText('Lost phone, lost data?')).toBeVisible();
  await page.getByTestId('skill-filter-bar').getByRole('button', { name: 'Filter' }).click();
  await page.getByRole('checkbox', { name: 'In progress' }).click();
  await page.getByRole('button', { name: 'Apply' }).click();
  await expect(page.getByText('Lost phone, lost data?')).toBeHidden();
  await expect(page.getByText('Your tablet in the field')).toBeVisible();

  await page.getByTestId('skill-unenroll').click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await expect(page.getByTestId('skill-unenroll')).toBeHidden();
});

test('the modules to explore for a skill can be filtered', async ({ app, backEnd, page }) => {
  await app.enter('timo');
  await app.push({ data: { eventType: '27', eventData: JSON.stringify({ skillId: 13 }) } }, 'opened');
  await page.getByRole('tab', { name: 'Explore' }).filter({ visible: true }).last().click();
  const bar = page.getByTestId('skill-filter-bar');
  await bar.getByRole('button', { name: 'Filter' }).click();
  await expect(bar.getByRole('button', { name: 'Sort' })).toBeHidden();
  await page.getByRole('checkbox').first().click();
  await page.getByRole('button', { name: 'Apply' }).click();
  await expect(bar.getByRole('button', { name: 'Filter 1' })).toBeVisible();
  const asked = await backEnd.received('/main/api/module/nlpsearch');
  expect(asked.at(-1)?.body.filters).toHaveLength(1);
});

test('the modules to explore for one’s own skill fit the screen, with their filter', async ({
  app,
  page,
}) => {
  await app.enter('kofi');
  await page.evaluate(() => window.korvalScreens?.open('MY_SKILLS_DETAIL_VIEW', { skillId: 13 }));
  await page.getByRole('tab', { name: 'Explore' }).filter({ visible: true }).last().click();
  const filter = page.getByRole('button', { name: /^Filter/ }).filter({ visible: true });
  await expect(filter.last()).toBeInViewport({ ratio: 1 });
});

test('the hint about the levels of a skill covers none of them', async ({ app, page }) => {
  await app.enter('kofi');
  await page.evaluate(() => window.korvalScreens?.open('MY_SKILLS_DETAIL_VIEW', { skillId: 13 }));
  await page.getByTestId('proficiency-view').getByRole('button', { name: 'Info' }).click();
  const hint = page.getByText('Tap a level to see what it means.').filter({ visible: true });
  const level = await page.getByText('Novice').filter({ visible: true }).boundingBox();
  await expect(async () => {
    const bubble = await hint.boundingBox();
    expect(bubble!.y + bubble!.height).toBeLessThan(level!.y);
  }).toPass();
});
